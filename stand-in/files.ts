/** The file service: it serves uploaded files and the samples that seeds refer to, and nothing else. */
import { randomBytes } from 'node:crypto'
import { paper } from './drawings'
import { urlOf } from './host'
import { picture } from './pictures'
import type { Row } from './records'

const kept = new Map<string, File>()

/** The absolute URL of a stored file, for operations that return it. */
export const urlOfFile = (path: string) =>
  /^https?:/.test(path) ? path : urlOf('files/' + path.split('/').map(encodeURIComponent).join('/'))

/** Types that the browser displays; any other upload is only downloaded, so that no uploaded page runs on the app's origin. */
const shown: Record<string, string> = {
  png: 'image/png',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  gif: 'image/gif',
  bmp: 'image/bmp',
  webp: 'image/webp',
  pdf: 'application/pdf',
}
const ending = (name: string) => /\.(\w+)$/.exec(name)?.[1]?.toLowerCase() ?? ''

export function keep(file: File): Row {
  const name = file.name.replace(/[\\/]/g, '_')
  const fileNewName = name.replace(/(\.\w+)?$/, last => `-${randomBytes(4).toString('hex')}${last}`)
  const fileFullPath = `upload/${fileNewName}`
  kept.set(fileFullPath, file)
  return {
    fileOrgName: name,
    fileExtName: ending(name),
    fileNewName,
    fileFullPath,
    fileUrl: urlOfFile(fileFullPath),
    fileSize: file.size,
  }
}

export function fileAt(path: string) {
  const type = shown[ending(path)]
  const headers = (type = 'application/octet-stream') => ({ headers: { 'content-type': type, 'x-content-type-options': 'nosniff' } })
  const file = kept.get(path)
  if (file) return new Response(file, headers(type))
  if (!path.startsWith('sample/')) return new Response('没有这个文件', { status: 404 })
  if (type === 'application/pdf') return new Response(paper(path.split('/').pop()!), headers(type))
  return type ? new Response(picture(path), headers('image/svg+xml')) : new Response(path, headers())
}

export const forgetFiles = () => kept.clear()
