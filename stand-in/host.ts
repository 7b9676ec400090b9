/** Pages and files are handed out with whole addresses, on the host that the last request came to. */
let origin = 'http://localhost'

export const atHost = (host: string) => void (origin = host)
export const urlOf = (path: string) => `${origin}/stand-in/${path}`
