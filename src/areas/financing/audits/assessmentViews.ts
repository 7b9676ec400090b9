/** How regulator, keeper and funder each see a risk assessment. Creating a view requests the data that it needs. */
import { isSameParty } from '@/checks'
import { followed, formatTimeYMD, wareAreaPlace, yuan } from '@/format'
import { openFile } from '@/phone/files'
import { codes } from '@/protocol/lists'
import { user } from '@/session'
import { fileLine, goodsMeasure } from '@/shared/finance'
import { dictionary, folded, type Line, type Row } from '@/ui'
import type { TabbedList } from '../TabbedLists.vue'
import { useDayBasis } from '../dayBasis'
import {
  amount,
  amountOrZero,
  countAndWeight,
  days,
  disposalLine,
  link,
  linkIfThere,
  optional,
  ratio,
  receiptLine,
  storagePlace,
  supervisionFeeLines,
} from '../lines'
import { costTab } from './costTab'
import { useFunderDecision } from './funderDecision'

/**
 * The views share the line constants below and differ in order, in what is folded away and in how
 * an amount or link is made.
 */
export interface AssessmentView {
  terms: Line[]
  goods: Line[]
  certificates: TabbedList['lines']
  survey: Line[]
  /** The tab of the estimated costs, for those who see them. */
  costs?(assessment: Row): TabbedList[]
  /**
   * Set by the funder's view alone, so a caller must expect it to be absent.
   */
  audit?(application: Row): unknown
}

/**
 * Spread into the terms of all three views: a change here shows for regulator, keeper and funder
 * alike.
 */
const project: Line[] = [
  { label: '项目编号', value: 'PROJECT_CODE' },
  { label: '项目名称', value: 'PROJECT_NAME' },
  { label: '申请时间', value: 'APPLY_SUBMIT_DATE' },
  { label: '项目类型', value: 'PROJECT_TYPE_NAME' },
  { label: '金融产品', value: 'FINANCE_GOODS_NAME' },
]
const security: Line[] = [
  optional('担保方', 'GUARANTOR_COMPANY_NAME'),
  optional('回购方', 'REPURCHASE_COMPANY_NAME'),
  { label: '仓单编号', value: 'STOCK_RECEIPT_CODE' },
  { label: '仓单名称', value: 'STOCK_RECEIPT_NAME' },
  receiptLine('DAM_PDF_PATH'),
  { label: '仓库', value: 'WAREHOUSE_NAME' },
]
const purpose: Line = { label: '资金用途', value: 'FUND_USE' }
/**
 * The line maker is a parameter because the funder's view passes `amountOrZero` where the others
 * keep `amount`.
 */
const sums = (line = amount) => [line('评估融资金额', 'FINANCE_AMOUNT', { big: true }), line('评估货值总额', 'GOODS_AMOUNT', { big: true })]
/**
 * Shared as one object. The funder's view adds its `when` to a copy, since setting it here would
 * put the condition on the other two views as well.
 */
const priceLetter = fileLine('货物价格确认函', 'GOODS_PRICE_CONFIRM_PDF_PATH')
const contact: Line[] = [
  { label: '联系人', value: 'APPLY_CONTACT_NAME' },
  { label: '联系方式', value: 'APPLY_CONTACT_TEL' },
  // Despite its name the field holds the path.
  fileLine('附件', 'APPLY_FILE_NAME', { when: row => row.APPLY_FILE_NAME }),
]
const remarks = [disposalLine('处置规则', { empty: '-' }), optional('备注', 'APPLY_REMARK'), optional('补充说明', 'REMARK')]

/**
 * Only the label of GOODS_PRICE and the line maker vary: the regulator reads 公允单价, keeper and
 * funder 公允价格, all from the same field.
 */
const prices = (fairPrice: string, line = amount) => [
  line('市场行情', 'MARKET_PRICE'),
  line('采购行情', 'ACTUAL_PRICE'),
  line('实际价格', 'ORIGINAL_GOODS_PRICE'),
  line(fairPrice, 'GOODS_PRICE'),
  line('总价', 'GOODS_AMOUNT'),
]
const stored: Line[] = [
  { label: '库区位', value: row => wareAreaPlace(row) },
  { label: '物资量', value: goodsMeasure },
]
const attachment = link('附件', row => openFile(row.FILE_PATH))
/**
 * The funder's view replaces the report line with a `fileLine` on the same field,
 * SURVEY_FILE_PATH; the other two take the default link.
 */
const survey = (report = link('尽调报告附件', row => openFile(row.SURVEY_FILE_PATH))): Line[] => [
  { label: '尽调时间', value: 'SURVEY_DATE', as: formatTimeYMD },
  { label: '尽调业务员', value: 'SURVEY_PERSON' },
  report,
  { label: '尽调说明', value: 'SURVEY_REMARK' },
]

/**
 * The period is read from `assessment` inside a getter, at the time the line is evaluated, so
 * `applyInfo` may still be missing when the view is created. The getter stays bound to the object
 * passed here: a caller that swaps in another object must create the view again.
 */
function regulator(assessment: Row): AssessmentView {
  // Handed to `supervisionFeeLines` as a test on the row: it compares the row's supervisor with
  // the user's own organisation code, whereas the funder's view tests for the borrower.
  const supervises = (row: Row) => isSameParty(row.SUPERVISOR_ORGCODE, user().exts?.ORG_OPT_CODE)
  return {
    terms: [
      ...sums(),
      ...project,
      { label: '资金方', value: 'FUNDER_COMPANY_NAME', empty: '' },
      ...security,
      // The period that was applied for; the funder may have granted another.
      days('用款周期', () => assessment.applyInfo?.USAGE_CYCLE),
      purpose,
      ratio('融资比例', 'FINANCE_RATIO'),
      ...folded(priceLetter, ...contact, ...supervisionFeeLines(supervises, useDayBasis()), ...remarks),
    ],
    goods: [...stored, ...prices('公允单价')],
    certificates: [{ label: '凭证类型', value: 'CERTIFICATE_TYPE_NAME' }, attachment],
    survey: survey(),
  }
}

/**
 * Unlike the other two, this view has no supervision fee lines, and it keeps the price letter
 * outside the folded part.
 */
function keeper(): AssessmentView {
  return {
    terms: [
      ...sums(),
      ...project,
      ...security,
      days('用款周期', 'USAGE_CYCLE'),
      purpose,
      ratio('融资比例', 'FINANCE_RATIO'),
      priceLetter,
      ...folded(...contact, ...remarks),
    ],
    goods: [...stored, ...prices('公允价格')],
    certificates: [{ label: '凭证类型', value: 'CERTIFICATE_TYPE', as: dictionary(codes.certificateTypeStatus), empty: '' }, attachment],
    survey: survey(),
    // Here the costs lie one level down, in `costInfo`, together with their total. The funder's
    // view finds `costList` on the assessment itself and passes no total.
    costs: ({ costInfo }) => costTab(costInfo?.costList, yuan(costInfo?.costAmount)),
  }
}

/** The funder's view, also used for the guarantor. */
function funder(): AssessmentView {
  // `role` is read only inside the arrow functions below, when a line is evaluated. Copying
  // `isFunder` or the day rate into a constant here would freeze the value it has at creation.
  const { role, audit } = useFunderDecision()
  const borrows = (row: Row) => isSameParty(row.FINANCE_COMPANY_CODE, user().memberCode)
  return {
    terms: [
      ...sums(amountOrZero),
      ...project,
      ...security,
      days('用款周期', 'USAGE_CYCLE', { empty: '-' }),
      purpose,
      { label: '融资比例', value: 'FINANCE_RATIO', as: followed('%') },
      { ...priceLetter, when: () => role.isFunder },
      ...folded(...contact, ...supervisionFeeLines(borrows, () => role.settings.superviseCostDayRate), ...remarks),
    ],
    goods: [
      { label: '库区位', value: storagePlace() },
      { label: '物资量', value: row => countAndWeight(row) },
      ...prices('公允价格', amountOrZero),
    ],
    // A function instead of a fixed list, because the label of the link is the row's own
    // certificate type; `?? ''` keeps it a string when the row has none.
    certificates: row => [linkIfThere(row.CERTIFICATE_TYPE_NAME ?? '', 'FILE_PATH')],
    survey: survey(fileLine('尽调报告附件', 'SURVEY_FILE_PATH')),
    costs: ({ costList }) => costTab(costList),
    audit,
  }
}

/**
 * Only `regulator` needs the assessment at creation. The other two take no parameter, so a caller
 * can pick a view by key and pass the assessment in every case.
 */
export const views = { regulator, keeper, funder }
