/** An address from outside that leads to the order form of a port, and may bring a session along. */

export interface Link {
  code?: string
  name?: string
  tokenId?: string
  userId?: string
}
const KEYS = ['code', 'name', 'tokenId', 'userId'] as const

/** Parses the query string of the URL in `q`. Returns {} if it is malformed. */
export function readLink(q: string): Link {
  try {
    // `q` was already decoded once when the page opened, unless it was passed within the app.
    const [, query = ''] = (q.includes('?') ? q : decodeURIComponent(q)).split('?')
    const sent = new Map(query.split('&').map(pair => pair.split('=') as [string, string]))
    return Object.fromEntries(KEYS.filter(key => sent.get(key)).map(key => [key, decodeURI(sent.get(key)!)]))
  } catch {
    return {}
  }
}
