/** What the app keeps on the phone. */
import { shell } from '.'

/** The stored keys and their types. Data passed between screens is never stored: it lasts only as long as its page. */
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
const parsed = new Map<string, any>()

/** Browser tabs share localStorage. Each ignores the others' writes: a login in another tab must not change this tab's user. */
const beforeOtherTab = new Map<string, string | null>()
globalThis.addEventListener?.('storage', ({ key, oldValue }) => key && !beforeOtherTab.has(key) && beforeOtherTab.set(key, oldValue))

/** Returns the cached object, not a copy. After changing it, call `write`. */
export function read<Key extends StoreKey>(key: Key): Stored[Key] | undefined {
  const text = beforeOtherTab.has(PREFIX + key) ? beforeOtherTab.get(PREFIX + key)! : localStorage.getItem(PREFIX + key)
  const known = parsed.get(key)
  if (known?.text === text) return known.value
  let value
  try {
    value = text === null ? undefined : JSON.parse(text)
  } catch {}
  parsed.set(key, { text, value })
  return value
}

export function write<Key extends StoreKey>(key: Key, value: Stored[Key]) {
  const text = JSON.stringify(value)
  beforeOtherTab.delete(PREFIX + key)
  localStorage.setItem(PREFIX + key, text)
  shell?.keep(PREFIX + key, text)
}

export function remove(...keys: StoreKey[]) {
  for (const key of keys) {
    // What another tab has written since, such as its new login, is not this tab's to remove.
    if (beforeOtherTab.has(PREFIX + key)) beforeOtherTab.set(PREFIX + key, null)
    else localStorage.removeItem(PREFIX + key)
    shell?.forget(PREFIX + key)
  }
}

const AWAITING = PREFIX + 'awaiting'
/** A browser's tabs share all that is stored, but a reload brings back only its own tab. */
const ofThisTab = () => (shell ? localStorage : sessionStorage)

/** The id of the user for whom a save was on its way when the app was ended; '' for a visitor's. */
export const awaiting = () => ofThisTab().getItem(AWAITING) ?? undefined
export function noteAwaiting(userId: string | undefined) {
  if (userId === undefined) {
    ofThisTab().removeItem(AWAITING)
    shell?.forget(AWAITING)
  } else {
    ofThisTab().setItem(AWAITING, userId)
    shell?.keep(AWAITING, userId)
  }
}

/**
 * A phone may empty the web view's store at any time, and an app that is ended leaves it up to a minute old. The shell's copies are written
 * at once, so at start they replace it, all together: an old user's record beside a new one's session would mix the two.
 */
export async function restore() {
  const kept = await shell!.kept(PREFIX)
  if (!kept.length) return
  for (const key of Object.keys(localStorage)) if (key.startsWith(PREFIX)) localStorage.removeItem(key)
  for (const [key, text] of kept) localStorage.setItem(key, text)
}
