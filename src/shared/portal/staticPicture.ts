import { config } from '@/config'

/** The address of a picture that lies with the platform's static files. */
export const staticPicture = (name: string) => `${config.clientStaticPath}/images/${encodeURIComponent(name)}`
