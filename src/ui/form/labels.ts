/** The width of the label column: one for a whole page or sheet, so that all values begin at one edge. */
import type { Directive } from 'vue'

/** In characters. A longer label wraps. */
const NARROWEST = 5.2
const WIDEST = 8
const STAR = 0.7

type Labelled = { label: string; must?: unknown; big?: boolean }

/** A label from the server may be a number, or missing. */
const lengthOf = (label: unknown) => [...String(label ?? '')].reduce((sum, sign) => sum + (sign > '\u2000' ? 1 : 0.6), 0)
const widthOf = ({ label, must, big }: Labelled) => (big ? 0 : Math.min(lengthOf(label), WIDEST) + (must ? STAR : 0))

const widths = new WeakMap<Element, number>()

/** `v-labels="lines"` makes room for their labels. The column never narrows again: values would jump as rows come and go. */
export const vLabels: Directive<HTMLElement, Labelled[]> = (element, { value: lines }) => {
  const frame = element.closest<HTMLElement>('.page, .van-popup')
  const width = Math.max(...lines.map(widthOf))
  if (!frame || width <= (widths.get(frame) ?? NARROWEST)) return
  widths.set(frame, width)
  frame.style.setProperty('--label', `min(${(width + 0.2).toFixed(1)} * var(--t2) * var(--letters, 1), 42vw)`)
}
