/** The twelve lists of a project's page. */
import { isNull } from '@/checks'
import { day, goodsInfo, number } from '@/format'
import { openReceiptFile } from '@/shared/finance'
import { linesFrom, type Line, type Row } from '@/ui'
import type { TabbedList } from '../TabbedLists.vue'
import { countAndWeight, isZero, link, storagePlace } from '../lines'
import type { ProjectView } from './projectViews'

/**
 * A line for one quantity of the stock, given by the fields of its count and its weight.
 */
const inStock = (label: string, count: string, weight: string): Line => ({
  label,
  // The last argument keeps a weight of 0 visible: a count of 0 and a weight of 0 tonnes give
  // "0.000吨", not a bare unit.
  value: row => countAndWeight(row, count, weight, true),
  // One of the two values is enough to show the line, and 0 counts as a value, so stock that has
  // run out is still listed.
  when: row => !isNull(row[count]) || !isNull(row[weight]),
})
/**
 * Gives '' when both fields are missing, so the same function can serve as the line's value and as
 * its condition.
 */
const stockPlace = storagePlace('GOODS_CODESTR10', 'GOODS_CODESTR1')

/**
 * The rows come straight from the project's record, which the caller must already have; unlike the
 * lists below, these have no `part` to wait for. `sum` decides how a missing price looks: the
 * regulator's view shows it as 0.00元, a member's shows the unit alone.
 */
export const pledgeLists = ({ goods, track, certificate }: Row, { sum, certificates }: ProjectView): TabbedList[] => [
  {
    name: '物资',
    rows: goods,
    head: row => goodsInfo(row),
    lines: [
      { label: '库区位', value: storagePlace() },
      { label: '质押量', value: row => countAndWeight(row) },
      sum('单价', 'GOODS_PRICE'),
      sum('总价', 'GOODS_AMOUNT'),
    ],
  },
  {
    name: '库存跟踪',
    rows: track,
    head: row => goodsInfo(row),
    lines: [
      { label: '库区位', value: stockPlace, when: stockPlace },
      inStock('实物量', 'GOODS_NUM', 'GOODS_WEIGHT'),
      inStock('仓单锁定量', 'GOODS_PLEDGENUM', 'GOODS_PLEDGEWEIGHT'),
      inStock('可用量', 'GOODS_SUPPLYNUM', 'GOODS_SUPPLYWEIGHT'),
    ],
  },
  { name: '凭证', rows: certificate, lines: certificates },
]

/** Count and weight without their units. */
const redeemed = ({ GOODS_COUNT, GOODS_WEIGHT }: Row) => (isZero(GOODS_COUNT) ? '' : `${GOODS_COUNT}/`) + number(GOODS_WEIGHT, 3)

/**
 * Shared by the loan records and the repayment records, which both put the payee after these two.
 */
const parties = linesFrom({ 融资方: 'FINANCE_COMPANY_NAME', 资金方: 'FUNDER_COMPANY_NAME' })

/**
 * All these lists read one part, so a single request fills them. The rows are taken at the moment
 * of the call and are undefined while the part has no content, so the lists must be built again
 * once it has loaded. PROJECT_CODE is passed separately because the link to a receipt needs it
 * beside the row's CODE. `date` is missing from the regulator's view, where the dates then get no
 * format from here, and `showsLoanVoucher` is missing from a member's, which hides the voucher
 * line.
 */
export const executionLists = (PROJECT_CODE: unknown, { track, coded, sum, date, file, showsLoanVoucher }: ProjectView): TabbedList[] => [
  {
    name: '仓单',
    part: track,
    rows: track.content?.receipt,
    head: 'CODE',
    lines: [
      ...linesFrom({ 仓单名称: 'NAME', 货主: 'OWNER_NAME', 仓库: 'WAREHOUSE_NAME' }),
      coded('状态', 'FINANCE_STATUS'),
      link('电子仓单', ({ CODE }) => openReceiptFile({ CODE, PROJECT_CODE })),
    ],
  },
  {
    name: '服务协议',
    part: track,
    rows: track.content?.contract,
    head: 'CONTRACT_SYSTEM_CODE',
    lines: [
      ...linesFrom({ 合同编号: 'CONTRACT_CODE', 合同名称: 'CONTRACT_NAME' }),
      coded('合同类型', 'TYPE'),
      { label: '签订时间', value: 'SIGN_DATE', as: date },
      file('合同文件', 'PDF_PATH'),
    ],
  },
  {
    name: '放款记录',
    part: track,
    rows: track.content?.loanRecord,
    head: 'RECORD_CODE',
    lines: [
      ...parties,
      { label: '收款企业', value: 'PAYEE_MEMBER_NAME' },
      { label: '放款日期', value: 'LOAN_DATE', as: day },
      sum('放款金额', 'LOAN_AMOUNT'),
      { ...file('放款凭证', 'CERTIFICATE_FILE_PATH'), when: () => showsLoanVoucher },
    ],
  },
  {
    name: '还款申请',
    part: track,
    rows: track.content?.redeem,
    head: 'REDEEM_CODE',
    lines: [{ label: '赎货量', value: redeemed }, sum('物资金额', 'GOODS_AMOUNT'), sum('还款金额', 'REDEEM_AMOUNT')],
  },
  {
    name: '还款记录',
    part: track,
    rows: track.content?.repayRecord,
    head: 'RECORD_CODE',
    lines: [
      ...parties,
      { label: '收款企业', value: 'PAYEE_COMPANY_NAME' },
      { label: '还款日期', value: 'REPAY_DATE', as: date },
      sum('还款金额', 'REPAY_AMOUNT'),
    ],
  },
  {
    name: '结算单',
    part: track,
    rows: track.content?.statement,
    head: 'STATEMENT_CODE',
    lines: [
      coded('结算单类型', 'STATEMENT_TYPE'),
      coded('付款状态', 'PAYMENT_STATUS'),
      ...linesFrom({ 付款方: 'PAYER_COMPANY_NAME', 收款方: 'PAYEE_COMPANY_NAME' }),
      sum('结算金额', 'SETTLE_AMOUNT'),
    ],
  },
  {
    name: '收付款',
    part: track,
    rows: track.content?.payment,
    head: 'PAYMENT_CODE',
    lines: [
      ...linesFrom({ 收款方: 'PAYEE_COMPANY_NAME', 付款方: 'PAYER_COMPANY_NAME' }),
      sum('付款金额', 'PAYMENT_AMOUNT'),
      sum('本项目付款金额', 'STATEMENT_PAYMENT_AMOUNT'),
      { label: '付款日期', value: 'PAYMENT_DATE', as: date },
      file('付款凭证', 'CERTIFICATE_FILE_PATH'),
    ],
  },
]

/**
 * For a member `current` and `past` are the same part, holding `list` and `history` together; for
 * the regulator they are two parts with one of these each. Reading a different key from each part
 * makes the same code fit both views.
 */
export const riskLists = ({ current, past, coded }: ProjectView): TabbedList[] => [
  {
    name: '当前风险',
    part: current,
    rows: current.content?.list,
    head: 'RISK_CODE',
    lines: [
      coded('状态', 'STATUS'),
      ...linesFrom({ 风险等级: 'LEVEL_NAME', 风险类别: 'RISK_TYPE_NAME', 风控规则: 'RISK_RULE_NAME', 产生时间: 'RISK_DATE' }),
      coded('来源', 'DATA_SOURCE'),
    ],
  },
  {
    name: '风险历史',
    part: past,
    rows: past.content?.history,
    head: 'RISK_CODE',
    lines: [
      coded('状态', 'HANDLE_FLAG'),
      // These rows have no category field, so the rule's name is shown instead.
      ...linesFrom({ 原风险等级: 'LEVEL_NAME', 风险类别: 'RISK_RULE_NAME', 风控规则: 'RISK_RULE_NAME', 产生时间: 'RISK_DATE' }),
      ...linesFrom({ 新风险等级: 'NEW_WARN_LEVEL_NAME', 关联风险编号: 'REL_RISK_CODE', 备注: 'REMARK' }),
    ],
  },
]
