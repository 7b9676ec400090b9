/** What buttons share: which are offered, and what happens before one runs. */
import { inject, shallowRef, type InjectionKey, type ShallowRef } from 'vue'
import { top } from '@/navigation'
import { actFor, origin } from '@/navigation/origin'
import { mask, say } from '@/phone/messages'
import { answersArrived, explained } from '@/protocol/request'
import { isUploading, uploadsArrived } from '@/protocol/upload'
import { problem } from '../form/fields'
import { sure } from '../sheets/questions'
import type { Action, Problem, Row } from '../screen'

export const offered = (actions: Action[], row: Row) => actions.filter(({ when }) => !when || when(row))

/** The field that failed last, marked where it is. */
export interface Failed extends ShallowRef<Problem | undefined> {
  /** What the fields of this page or sheet hold against sending them. */
  guards?: Set<() => Problem | undefined>
}
export const FAILED: InjectionKey<Failed> = Symbol('failed')

let refusedAt = -Infinity
/** Records that a field has just rejected and cleared its text on blur. */
export const refused = () => void (refusedAt = performance.now())
export const refusedSince = (time: number) => refusedAt >= time

/**
 * Runs an action's checks, its confirmation, then the action. Resolves when it has finished, so its button can stay busy until then.
 * With `sends` it first waits for what the page has asked by itself: a form may compute with it.
 */
export function useActing(sends?: boolean) {
  const failed = inject(FAILED, shallowRef() as Failed)
  return async ({ text, checks, question, run, when }: Action, row: Row) => {
    const own = origin()
    // Waits for the page's uploads in progress and stops if one fails, so that nothing is saved without its file.
    if (isUploading(own.page) && !(await uploadsArrived(own.page))) return
    if (sends) await answersArrived().finally(mask())
    if (top.value !== own.page || (when && !when(row))) return
    actFor(own)
    const guards = sends && text !== '返回' ? [...(failed.guards ?? [])] : []
    failed.value = guards.map(guard => guard()).find(Boolean) ?? problem(row, checks)
    if (failed.value) return void say(failed.value.message)
    const asked = typeof question === 'function' ? question(row) : question
    if (asked && !(await sure(asked))) return
    const earlier = explained()
    await run(row)
    if (explained() !== earlier) await explained()
  }
}
