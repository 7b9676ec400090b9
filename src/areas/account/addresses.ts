/** Where the operator's own services lie that only the account screens lead to. Each can be set at build time. */
import { config } from '@/config'

const env = import.meta.env ?? {}

/** "dev" asks for no newer version, "pre" takes it from the server, "prod" from the phone's market. With the stand-in server the app is on trial. */
export const environment: string = env.VITE_ENVIRONMENT || (env.VITE_ROOT_PATH ? 'prod' : 'pre')

/** Shown as a web page, also by trial builds: it is the public site that counts. */
export const privacyPage: string = env.VITE_PRIVACY_PAGE || config.ROOT_PATH + 'service.html'

/** The assistant stands behind a route of its page; the session's token follows that route. */
export const assistantPage: string = config.ROOT_PATH + 'chatse/public/index.html' + (env.VITE_ASSISTANT_ROUTE || '#/chat')

export const market = 'market://details?id=com.lyyd.prod'
