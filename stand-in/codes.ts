/** Verification codes: captchas, and SMS codes, which the desk page shows. */
import { randomInt } from 'node:crypto'
import { refuse } from './records'
import { soon } from './seeds'

/** Accepted for every captcha; shown on the desk page. */
export const masterCode = '2468'

const pictures = new Map<string, string>()
export function newPictureCode(visitor: string) {
  const code = String(randomInt(1000, 10000))
  pictures.set(visitor, code)
  return code
}
/** A captcha code is valid only for the visitor who saw it, and only once. */
export function checkPictureCode(visitor: string, typed: unknown) {
  const code = pictures.get(visitor)
  pictures.delete(visitor)
  if (typed !== masterCode && (!code || typed !== code)) refuse('图形验证码错误')
}

interface Message {
  time: string
  mobile: string
  text: string
}
export const messages: Message[] = []
const sent = new Map<string, { code: string; until: number; tries: number }>()

/** `what` names the code's purpose and user, so that it is valid for nothing else. */
export function sendCode(what: string, mobile: string) {
  const code = String(randomInt(100000, 1000000))
  sent.set(what, { code, until: Date.now() + 10 * 60_000, tries: 0 })
  messages.unshift({ time: soon(), mobile, text: `【临澄能源】您的验证码为${code}，10分钟内有效。` })
}
export function checkCode(what: string, typed: unknown) {
  const known = sent.get(what)
  if (!known || known.until < Date.now()) refuse('短信验证码已失效，请重新获取')
  if (String(typed) !== known.code) {
    if (++known.tries >= 5) sent.delete(what)
    refuse('短信验证码错误')
  }
}
/** Invalidates a code once it has been used. */
export const spendCode = (what: string) => void sent.delete(what)

export function forgetCodes() {
  pictures.clear()
  sent.clear()
  messages.length = 0
}
