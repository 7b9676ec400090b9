/** Addresses of the operator's services that only the account screens open. Each can be set at build time. */
import { config } from '@/config'

const env = import.meta.env ?? {}

/** "dev" skips the update check, "pre" updates from the server, "prod" from the app store. With the stand-in the default is "pre". */
export const environment: string = env.VITE_ENVIRONMENT || (env.VITE_ROOT_PATH ? 'prod' : 'pre')

/** Shown as a web page, in trial builds too: the public site has the authoritative text. */
export const privacyPage: string = env.VITE_PRIVACY_PAGE || config.ROOT_PATH + 'service.html'

/** The assistant is a hash route of its page; the session token is appended after that route. */
export const assistantPage: string = config.ROOT_PATH + 'chatse/public/index.html' + (env.VITE_ASSISTANT_ROUTE || '#/chat')

export const market = 'market://details?id=com.lyyd.prod'
