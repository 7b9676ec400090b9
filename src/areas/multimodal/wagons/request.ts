/** A wagon request: what it begins with, what it must hold, and how it is sent. */
import { blanks } from '@/format'
import type { User } from '@/session'
import type { Field, Problem, Row } from '@/ui'
import { firstFault, type Entry } from '../entries'
import { blankContainer, blankTaxpayer, container, goods, head, invoice, isBoxed } from './fields'

/**
 * Container, invoice and goods are nested because each has its own list of entries. The flag
 * starts as 否, in line with a kind not yet chosen; `takeType` updates it later. The goods start
 * empty, so `faultOf` demands at least one row.
 */
export const newRequest = ({ memberName = '', memberCode = '' }: User): Row => ({
  ...blanks(`QC_TYPE TRAIN_PLAN_DATE WAREHOUSE_CODE START_TIME END_TIME
    SENDER_UNIT_NAME SENDER_STATION_NAME SENDER_STATION_CODE SENDER_BUREAU_NAME SENDER_BUREAU_CODE LOAD_ADDRESS_NAME LOAD_ADDRESS_CODE
    RECEIVER_UNIT_NAME RECEIVER_UNIT_CODE RECEIVE_STATION_NAME RECEIVE_STATION_CODE RECEIVE_BUREAU_NAME RECEIVE_BUREAU_CODE
    UNLOAD_ADDRESS_NAME UNLOAD_ADDRESS_CODE IS_DANGEROUS GOODS_CHARACTER IS_OVER_LENGTH IS_OVER_WEIGHT CZ_NAME CZ_CODE VEHICLE_TON_METHOD
    IS_MIXED_TRANSPORT IS_SMALL_TAXPAYER IS_AT_STATION YJ_ETA_TIME IS_ELECTRONIC_INVOICE IS_ELECTRONIC_WAYBILL IS_ONLINE_PAYMENT
    PAYMENT_METHOD SENDER_OPERATOR_NAME SENDER_OPERATOR_ID_CARD SENDER_OPERATOR_PHONE IS_WET IS_BULK MTKLD IS_DATE_CONFIRMED TRAIN_REMARK`),
  PR_CONTAINER_FLAG: '否',
  COMPANY_NAME: memberName,
  COMPANY_CODE: memberCode,
  XQCS_QTY: null,
  REQUIRE_TON: null,
  HWDJ_WEIGHT: null,
  container: blankContainer(),
  invoice: { INVOICE_TYPE: '', ...blankTaxpayer() },
  details: [],
})

/**
 * Gives a separate object for each call, so editing one row leaves the others unchanged.
 */
export const blankGoods = () =>
  blanks(`PARTSNAME_NAME GOODS_CODESTR6 FROM_STATION TO_STATION PR_STRIP_FLAG PR_UNLOAD_TYPE ETA_TIME TRAIN_NUMBER LOAD_WEIGHT
    SECTION_NUMBER TRAIN_COMPANY_NUMBER OUTBOUND_TIME TRAIN_START TRAIN_END HW_BZ_NAME HW_BZ HW_JG IS_SH_PM`)

/**
 * Typed entries ask for input, other kinds for a choice, unless an entry has its own message.
 */
const please = (entry: Entry) => ((entry as Field).kind === 'text' ? '请输入' : '请选择') + entry.label

/** A row's error message names the row: "请选择明细2的发站", "明细2的装载量不能小于0.01". */
function faultOfRow(row: Row, at: number) {
  const tag = `明细${at + 1}的`
  // Works on copies, since `goods` is shared by all rows and a prefix written into it would pile
  // up with each check. Entries without a test keep it undefined.
  const named = goods.map(({ test, ...entry }) => ({ ...entry, test: test && { ...test, message: tag + test.message } }))
  return firstFault(row, named, ({ label }) => `请选择${tag}${label}`)
}

export function faultOf(request: Row): Problem | undefined {
  const details: Row[] = request.details
  // `??` stops at the first fault, so the user sees one problem at a time, in screen order. A
  // request without containers is checked against an empty list and passes that step. For goods,
  // `find(Boolean)` skips the rows without a fault and returns the first problem; an empty list is
  // a problem in itself, tied to the key `details`.
  return (
    firstFault(request, head, please) ??
    firstFault(request.container, isBoxed(request) ? container : [], please) ??
    firstFault(request.invoice, invoice, please) ??
    (details.length ? details.map(faultOfRow).find(Boolean) : { message: '请新增货物明细', row: request, key: 'details' })
  )
}

/** The server gets containers, invoice and goods twice: as the form holds them, and flat. */
export const toSave = (request: Row): Row => ({ ...request, ...request.container, ...request.invoice, rows: request.details })
