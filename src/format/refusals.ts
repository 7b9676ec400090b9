import type { Row } from './row'

/** The message of a refusal, without the internal error code that the server appends. */
export function parseErrorMessage(answer?: string | Row | null, fallback = '操作失败') {
  const message = typeof answer === 'string' ? answer : answer?.message || answer?.msg
  return String(message || fallback).split('错误代码')[0] || fallback
}
