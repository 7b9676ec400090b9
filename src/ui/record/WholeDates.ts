import { h, type FunctionalComponent } from 'vue'

/** Text that wraps before or after a date, never at one of the date's hyphens. */
export const WholeDates: FunctionalComponent<{ text: unknown }> = ({ text }) => wholeDates(String(text ?? ''))
WholeDates.props = ['text']

export function wholeDates(text: string) {
  const parts = text.split(/\b(\d{4}-\d\d-\d\d)\b/)
  return parts.length === 1 ? text : parts.flatMap((part, at) => (at % 2 ? h('span', { class: 'whole-date' }, part) : part || []))
}
