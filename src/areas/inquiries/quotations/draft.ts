import type { Row } from '@/format/row'
import { user } from '@/session'
import { follow, type Typed } from './quotation'

/** Keyed by user and inquiry, then by line number; the value is the field that was edited and its text. */
const drafts = new Map<string, Map<unknown, [key: Typed, text: string]>>()

/** What a supplier has typed for an inquiry. It outlives the form, until the quotation is accepted. */
export function draftOf(code: string) {
  const owner = `${user().userId} ${code}`
  const draft = drafts.get(owner) ?? new Map()
  return {
    keep(line: Row, key: Typed) {
      drafts.set(owner, draft.set(line.PRICE_INQUIRY_BILLBATCH, [key, line[key]]))
    },
    /** Applies the draft to a line; returns whether that changed its value. */
    restore(line: Row) {
      const [key, text] = draft.get(line.PRICE_INQUIRY_BILLBATCH) ?? []
      if (!key) return false
      const standing = line[key]
      line[key] = text
      follow(line, key)
      return Number(text) !== Number(standing)
    },
    forget: () => drafts.delete(owner),
  }
}
