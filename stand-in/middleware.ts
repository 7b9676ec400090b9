/** Serves the stand-in server on the app's own port; vite.config.ts mounts it under /stand-in. */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import { NoAnswer, standIn } from './server'

export { welcome } from './pages'

export async function answer(ask: IncomingMessage & { originalUrl?: string }, reply: ServerResponse) {
  try {
    const url = new URL(ask.originalUrl ?? '/stand-in' + ask.url, `http://${ask.headers.host ?? 'localhost'}`)
    const headers = Object.entries(ask.headers).map(([name, value]) => [name, String(value)] as [string, string])
    const body = ask.method === 'POST' ? (Readable.toWeb(ask) as ReadableStream) : undefined
    const answer = await standIn.fetch(url, { method: ask.method, headers, body, duplex: 'half' } as RequestInit)
    reply.writeHead(answer.status, Object.fromEntries(answer.headers))
    if (answer.body) await pipeline(Readable.fromWeb(answer.body as any), reply)
    else reply.end()
  } catch (reason) {
    // No answer at all: the app must see a broken connection.
    const wasLeft = (reason as NodeJS.ErrnoException).code === 'ERR_STREAM_PREMATURE_CLOSE'
    if (!(reason instanceof NoAnswer) && !wasLeft) console.error('Stand-in:', ask.url, reason)
    reply.destroy()
  }
}
