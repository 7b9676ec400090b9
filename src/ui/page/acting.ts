/** What buttons share: which are offered, and what happens before one runs. */
import { inject, shallowRef, type InjectionKey, type ShallowRef } from 'vue'
import { say } from '@/phone/messages'
import { explained } from '@/protocol/request'
import { isUploading, uploadsArrived } from '@/protocol/upload'
import { problem } from '../form/fields'
import { sure } from '../sheets/questions'
import type { Action, Problem, Row } from '../screen'

export const offered = (actions: Action[], row: Row) => actions.filter(({ when }) => !when || when(row))

/** The field that failed last, marked where it is. */
export const FAILED: InjectionKey<ShallowRef<Problem | undefined>> = Symbol('failed')

let refusedAt = -Infinity
/** Records that a field has just rejected and cleared its text on blur. */
export const refused = () => void (refusedAt = performance.now())
export const refusedSince = (time: number) => refusedAt >= time

/** Runs an action's checks, its confirmation, then the action. Resolves when it has finished, so its button can stay busy until then. */
export function useActing() {
  const failed = inject(FAILED, shallowRef())
  return async ({ checks, question, run }: Action, row: Row) => {
    // Waits for uploads in progress and stops if one fails, so that nothing is saved without its file.
    if (isUploading() && !(await uploadsArrived())) return
    failed.value = problem(row, checks)
    if (failed.value) return void say(failed.value.message)
    const text = typeof question === 'function' ? question(row) : question
    if (text && !(await sure(text))) return
    const earlier = explained()
    await run(row)
    if (explained() !== earlier) await explained()
  }
}
