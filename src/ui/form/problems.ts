/** Brings the field that failed a check into view, even if it is collapsed or on another tab. */
import { inject, nextTick, shallowRef, toRaw, watch } from 'vue'
import { FAILED } from '../page/acting'
import type { Line, Problem, Row } from '../screen'

/** Runs whenever a check of this page or sheet fails, also the same one again. */
export function onProblem(lead: (problem: Problem) => unknown) {
  watch(inject(FAILED, shallowRef()), problem => problem && lead(problem))
}

export const isAbout = (problem: Problem | undefined, row: Row) => !!problem?.row && toRaw(problem.row) === toRaw(row)
export const hasKey = (line: Line & { code?: string }, key?: string) => !!key && (line.value === key || line.code === key)

/** Enclosing tabs handle the "reveal" event by switching to the element's tab; then it scrolls into view. */
export async function reveal(element?: Element | null) {
  element?.dispatchEvent(new Event('reveal', { bubbles: true }))
  await nextTick()
  element?.scrollIntoView({ block: 'center', behavior: 'smooth' })
}
