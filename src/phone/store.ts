/** What the app keeps on the phone. */
import { shell } from '.'

/** Every key, with what lies under it. What one screen hands to another is never stored: it ends with its page. */
export interface Stored {
  sessionID: string
  bidding_user: Record<string, any>
  USER_INFO: Record<string, any>
  user_menu: string
  user_type: string
  currentSystem: 'client' | 'manage'
  selectedIndex: number
  vexa_menu: any
  workbenchesActiveModelId: string
  username: string
  COOKIE: string
  GUIDE_LAUNCH: string
}
export type StoreKey = keyof Stored

const PREFIX = 'lyyd.'
const read_ = new Map<string, any>()

/** The very record that was written or read before, not a copy; whoever changes it writes it again. */
export function read<Key extends StoreKey>(key: Key): Stored[Key] | undefined {
  const text = localStorage.getItem(PREFIX + key)
  const known = read_.get(key)
  if (known?.text === text) return known.value
  let value
  try {
    value = text === null ? undefined : JSON.parse(text)
  } catch {}
  read_.set(key, { text, value })
  return value
}

export function write<Key extends StoreKey>(key: Key, value: Stored[Key]) {
  const text = JSON.stringify(value)
  localStorage.setItem(PREFIX + key, text)
  shell?.keep(PREFIX + key, text)
}

export function remove(...keys: StoreKey[]) {
  for (const key of keys) {
    localStorage.removeItem(PREFIX + key)
    shell?.forget(PREFIX + key)
  }
}

/** A phone may empty the web view's store at any time; the shell's copies bring it back at start. */
export async function restore() {
  for (const [key, text] of await shell!.kept(PREFIX)) if (localStorage.getItem(key) === null) localStorage.setItem(key, text)
}
