/** URLs of pages and files are absolute, and use the host of the latest request. */
let origin = 'http://localhost'

export const atHost = (host: string) => void (origin = host)
export const urlOf = (path: string) => `${origin}/stand-in/${path}`
