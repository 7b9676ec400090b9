/** Three requests precede a contract's registration: get the terms, send them back filled in, get the sources and templates. */
import type { Operation, Row } from '@/protocol/request'
import { findWarehouse } from './api'
import { termGetDiffText, termGetVarValue, type FindWarehouse } from './terms'

type Steps = [prepare: Operation, storeTerms: Operation, offer: Operation]

/** Returns the form from the third step, or undefined if a step failed. */
export async function prepareContract(
  deal: Row,
  [prepare, storeTerms, offer]: Steps,
  refuse?: (refusal: Row) => unknown,
): Promise<Row | undefined> {
  const record = deal.orderInfo ? { ...deal, orderInfo: JSON.stringify(deal.orderInfo) } : deal
  let form: Row | undefined
  let isComplete = true
  const find = async (code: string) => {
    const warehouse = await findWarehouse(code, refuse)
    isComplete &&= warehouse !== undefined
    return warehouse ?? undefined
  }
  await prepare(
    record,
    async ({ list, orderTotal }) => {
      const rows = await Promise.all((Array.isArray(list) ? list : []).map((term: Row) => filled(term, orderTotal, find)))
      // Terms without their warehouse must not reach the contract.
      if (!isComplete) return
      await storeTerms({ ...record, rows: JSON.stringify(rows) }, () => offer(record, answer => void (form = answer), refuse), refuse)
    },
    refuse,
  )
  return form
}

async function filled(term: Row, order: Row | undefined, find: FindWarehouse) {
  const text = await termGetVarValue(term.TERMSETTING_CONTENT, order, find)
  const { value1, value2 } = termGetDiffText({ value1: text, value2: text })
  return {
    ...term,
    TERMSETTING_SCONTENT: text,
    TERMSETTING_OSCONTENT: text,
    TERMSETTING_TOSCONTENT: value1.replaceAll('\n', '<br/>'),
    TERMSETTING_TSCONTENT: value2.replaceAll('\n', '<br/>'),
  }
}
