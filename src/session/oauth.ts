/** In the browser of a messenger, the platform's own entries log a user in by that messenger's account. */
const agentHas = (word: string) => navigator.userAgent.indexOf(word) > 0
export const isInDingTalk = () => agentHas('DingTalk')
export const isInWechat = () => agentHas('MicroMessenger') && !agentHas('wxwork')
export const isInCropWx = () => agentHas('MicroMessenger') && agentHas('wxwork')

/** A value in the address, also behind its "#". */
export function getUrlKey(name: string, address = location.href) {
  const pair = address.split(/[?&|]/).find((each, at) => at > 0 && each.startsWith(name + '='))
  return new URLSearchParams(pair?.split(/[#;]/)[0]).get(name) || undefined
}

/** Where the entry lies that leads back to this address; nothing when the user has just come from there. */
export function authAddress(address = location.href) {
  if (getUrlKey('_retry_', address)) return
  const { origin } = new URL(address)
  const entry = isInDingTalk() ? '/api/dingtalk/oauth.htm' : isInWechat() ? '/api/wechat/oauth.htm' : '/api/corpwechat/oauth.htm'
  return `${origin}${entry}?oauthRedirectUrl=${encodeURIComponent(address.slice(origin.length) + '&_retry_=1')}`
}

export function toAuth() {
  const entry = authAddress()
  if (entry) location.href = entry
}
