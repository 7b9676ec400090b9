/** In a messenger's built-in browser, the platform's OAuth endpoints log the user in with their messenger account. */
const agentHas = (word: string) => navigator.userAgent.indexOf(word) > 0
export const isInDingTalk = () => agentHas('DingTalk')
export const isInWechat = () => agentHas('MicroMessenger') && !agentHas('wxwork')
export const isInCropWx = () => agentHas('MicroMessenger') && agentHas('wxwork')

/** A query parameter of the URL, including one after the "#". */
export function getUrlKey(name: string, address = location.href) {
  const pair = address.split(/[?&|]/).find((each, at) => at > 0 && each.startsWith(name + '='))
  return new URLSearchParams(pair?.split(/[#;]/)[0]).get(name) || undefined
}

/** The OAuth URL that redirects back to this address; undefined if the user has just come back from it. */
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
