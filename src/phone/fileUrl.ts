import { config } from '@/config'

/** The URL of a stored file, or undefined if the path points outside the file service. */
export function fileUrl(path: unknown): string | undefined {
  if (typeof path !== 'string' || !path.trim()) return
  try {
    const root = new URL(config.FILE_PATH)
    const name = path
      .trim()
      .replace(/^\/+/, './')
      .replaceAll('#', '%23')
      .replace(/%(?![\da-f]{2})/gi, '%25')
    const file = new URL(name, root)
    if (file.origin === root.origin && file.pathname.startsWith(root.pathname) && file.pathname !== root.pathname) return file.href
  } catch {}
}
