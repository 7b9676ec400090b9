/** The session text: a cookie's name and value, made of the system id, the user id and the token. Only this file builds or splits it. */
import { config } from '@/config'
import { read, write } from '@/phone/store'

export type System = 'client' | 'manage'

/** Whether the user is logged in to finance management. */
export const isManage = () => read('currentSystem') === 'manage'

export const sessionText = () => read('sessionID') ?? ''

export const textFor = (user: { userId: string; tokenId: string }, system: System) =>
  `${config.sessionNames[system]}=${user.userId}@${user.tokenId}`

export const keepText = (text: string) => write('sessionID', text)

/** For pages outside the app that take the session in their address. */
export function sessionParts() {
  const [cookieKey = '', cookieValue = ''] = sessionText().split('=')
  return { cookieKey, cookieValue }
}
