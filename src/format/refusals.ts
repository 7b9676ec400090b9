import type { Row } from './row'

/** What a refused answer says, without the error code that the server adds for its own people. */
export function parseErrorMessage(answer?: string | Row | null, fallback = '操作失败') {
  const message = typeof answer === 'string' ? answer : answer?.message || answer?.msg
  return String(message || fallback).split('错误代码')[0] || fallback
}
