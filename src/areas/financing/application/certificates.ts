/** The papers of an application: those that every one needs, and those that come with its receipt. */
import { is } from '@/checks'
import type { Row } from '@/format'
import { REQUIRED_CERTIFICATES } from './checks'

const INSPECTION = 10

export const blankCertificates = (): Row[] =>
  [...REQUIRED_CERTIFICATES, [INSPECTION, '货物质检证明']].map(([CERTIFICATE_TYPE, CERTIFICATE_TYPE_STR]) => ({
    CERTIFICATE_TYPE,
    CERTIFICATE_TYPE_STR,
    FILE_NAME: '',
    FILE_PATH: '',
    default: true,
  }))

/** A funder must never get the papers of a receipt that isn't pledged. */
export const withoutReceipt = (rows: Row[], code: unknown) => rows.filter(row => !code || row.ASSET_CODE !== code)

/** What was uploaded for one receipt proves nothing about another. */
export const emptied = (rows: Row[]) => rows.map(row => ({ ...row, FILE_NAME: '', FILE_PATH: '' }))

/**
 * A receipt brings its own proof of inspection, in place of the first one that was not uploaded. A stored application has only the rows
 * with a file, so those that are required come back.
 */
export function withReceipt(rows: Row[], brought: Row[]) {
  const inspection = rows.find(row => is(row.CERTIFICATE_TYPE, INSPECTION) && !row.FILE_PATH)
  const kept = rows.filter(row => row !== inspection)
  const isLacking = ({ CERTIFICATE_TYPE: type }: Row) =>
    type !== INSPECTION && ![...kept, ...brought].some(row => is(row.CERTIFICATE_TYPE, type))
  return [...kept, ...blankCertificates().filter(isLacking), ...brought]
}
