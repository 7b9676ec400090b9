/**
 * Sessions. The app sends its session text as a cookie: any name, then "userId@tokenId"; other cookies may come along. A token
 * is signed, so that reloading this server after an edit logs nobody out; only ended sessions have to be remembered.
 */
import { createHash, createHmac, randomBytes } from 'node:crypto'
import { account, nobody, password, userOf, type User } from './people'

const proof = (userId: string, begin: string) => createHmac('sha256', password).update(`${userId} ${begin}`).digest('hex').slice(0, 24)
const ended = new Set<string>()
const given = new Map<string, string>()
const endedUntil = new Map<string, number>()

export function openSession(userId: string) {
  const begin = `${Date.now().toString(36)}-${randomBytes(6).toString('hex')}`
  const tokenId = `${begin}-${proof(userId, begin)}`
  given.set(`${userId} ${createHash('md5').update(tokenId).digest('hex')}`, tokenId)
  return tokenId
}
/** A new session is granted in exchange for the MD5 digest of a valid session's token. */
export const mayRenew = (userId: string, digest: string) => sessionOf(`=${userId}@${given.get(`${userId} ${digest}`)}`).me !== nobody
export const endSession = (tokenId: string) => void ended.add(tokenId)
/** Ends all of a user's sessions, after a password change. */
export const endSessions = (userId: string) => void endedUntil.set(userId, Date.now())

/** The requesting user, from the first cookie that holds a valid session. */
export function sessionOf(cookies: string | null): { me: User; tokenId: string } {
  for (const cookie of (cookies ?? '').split(';')) {
    const [, userId = '', tokenId = ''] = /=\s*([^=@]+)@([\w-]+)\s*$/.exec(cookie) ?? []
    const [time = '', nonce = '', mark] = tokenId.split('-')
    if (!mark || mark !== proof(userId, `${time}-${nonce}`)) continue
    if (ended.has(tokenId) || parseInt(time, 36) <= (endedUntil.get(userId) ?? 0)) continue
    const found = account.all.find(({ USER_ID }) => USER_ID === userId)
    if (found) return { me: userOf(found), tokenId }
  }
  return { me: nobody, tokenId: '' }
}
