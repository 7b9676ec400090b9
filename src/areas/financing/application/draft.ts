/** The application being edited, and the values that its product, funder and receipt fill in. */
import { reactive, watch } from 'vue'
import { is, isInteger, isNull } from '@/checks'
import { attributes, blanks, fieldsOf, listOf } from '@/format'
import { query } from '@/navigation'
import { say } from '@/phone/messages'
import { latestOnly } from '@/protocol/latest'
import { needed } from '@/protocol/needed'
import { explainAtOnce, type Answer } from '@/protocol/request'
import { user } from '@/session'
import { useRecord, type Row } from '@/ui'
import { financeApply } from '../api'
import { amountsOf } from './amounts'
import { blankCertificates, emptied, withReceipt, withoutReceipt } from './certificates'
import { isOutOfPeriod } from './checks'
import { useEstimate } from './estimate'
import { NO_QUOTA, loadQuota } from './quota'

/** The fields copied from the product to the application under the same name. */
const OF_PRODUCT = `FINANCE_GOODS_CODE FINANCE_GOODS_NAME FINANCE_GOODS_PERIOD_STR FINANCE_RATIO IS_GENERAL_GOODS TEMPLATE_CODE
  IS_GUARANTEE GUARANTOR_COMPANY_CODE GUARANTOR_COMPANY_NAME DISPOSE_COMPANY_CODE DISPOSE_COMPANY_NAME
  DISPOSE_INFO_JSON SOURCE_FUND SOURCE_FUND_NAME HAS_COST COST_COUNT BANK_CODE BANK_NAME`
const fromProduct = (product: Row) => ({
  ...fieldsOf(product, OF_PRODUCT),
  FINANCE_GOODS_TREE_CODE: product.PNTREE_CODE,
  FINANCE_GOODS_MIN_PERIOD: product.MIN_PERIOD,
  FINANCE_GOODS_USE_PERIOD: product.USE_PERIOD,
  USAGE_CYCLE: product.USE_PERIOD,
  DISPOSE_INFO_JSON_OBJ: attributes(product.DISPOSE_INFO_JSON),
})

const fromReceipt = (receipt: Row) => ({
  STOCK_RECEIPT_CODE: receipt.CODE,
  STOCK_RECEIPT_NAME: receipt.NAME,
  VALIDITY_DATE_START: receipt.DATE_START,
  VALIDITY_DATE_END: receipt.DATE_END,
  ...fieldsOf(receipt, 'WAREHOUSE_CODE WAREHOUSE_NAME PDF_NAME PDF_PATH VALIDITY_DATE'),
})

const NO_ACCOUNTS = blanks(`LOAN_ACCOUNT LOAN_ACCOUNT_NAME LOAN_OPEN_BANK LOAN_OPEN_BANK_NO
  REPAY_ACCOUNT REPAY_ACCOUNT_NAME REPAY_OPEN_BANK REPAY_OPEN_BANK_NO`)

const blankApplication = () => ({
  PROJECT_TYPE: 'STOCK_PLEDGE',
  FINANCE_COMPANY_CODE: user().memberCode,
  FINANCE_COMPANY_NAME: user().memberName,
  ...NO_QUOTA,
  ...blanks('FINANCE_AMOUNT GOODS_AMOUNT FILE_NAME FILE_PATH STOCK_RECEIPT_NAME WAREHOUSE_NAME SOURCE_FUND_NAME'),
  DISPOSE_INFO_JSON_OBJ: [],
})

export function useDraft() {
  const { MID, FINANCE_GOODS_CODE: askedProduct, STOCK_RECEIPT_CODE: askedReceipt } = query()
  const lists = reactive({ certificateList: blankCertificates(), goodsList: [] as Row[], costList: [] as Row[] })
  const record = useRecord({ ask: financeApply.getDetail, query: { MID }, isNew: !MID, blank: MID ? {} : blankApplication(), take })
  const form = record.row
  const estimate = useEstimate(form, lists)
  let products: Row[] = []
  const beginReceipt = latestOnly()
  /** The receipt that the papers were uploaded for. It stays when another product takes the receipt out of the form. */
  let receiptOfPapers: unknown
  let periodIsTyped = false
  let costsAreKnown = false
  let costsArrived = async () => true
  let quotaArrived = async () => true

  function take({ data }: Answer) {
    const saved = data?.data
    if (!saved) return
    Object.assign(lists, {
      certificateList: listOf(data.certificateList),
      goodsList: listOf(data.goodsList),
      costList: listOf(data.costList),
    })
    receiptOfPapers = saved.STOCK_RECEIPT_CODE
    periodIsTyped = !is(saved.USAGE_CYCLE, saved.FINANCE_GOODS_USE_PERIOD)
    return saved.DISPOSE_INFO_JSON ? { ...saved, DISPOSE_INFO_JSON_OBJ: attributes(saved.DISPOSE_INFO_JSON) } : saved
  }

  /** The products are cached; the request is repeated while the list is empty. */
  async function loadProducts() {
    if (!products.length) await financeApply.getFinanceGoodsList({ pageSize: 99 }, ({ data }) => (products = listOf(data?.page?.result)))
    return products
  }

  function loadCosts() {
    const { FINANCE_GOODS_CODE } = form
    costsAreKnown = false
    costsArrived = needed(financeApply.getFinanceGoodsCost, { FLAG: 1, ROLE_CODE: 'FINANCE', FINANCE_GOODS_CODE }, ({ data }) => {
      if (FINANCE_GOODS_CODE !== form.FINANCE_GOODS_CODE) return
      costsAreKnown = true
      lists.costList = listOf(data?.data?.cost)
      estimate.renew()
    })
  }
  const loadFunderQuota = () => void (quotaArrived = loadQuota(form))

  /**
   * Whether all has come that a save needs. What never came is asked for again. If today's fees and quota are refused once more, a
   * stored application is saved with its own.
   */
  async function isComplete() {
    if (!(await costsArrived()) || !(await quotaArrived())) return false
    const hasCosts = costsAreKnown || lists.costList.length > 0
    if (hasCosts) await estimate.settled()
    else say('没有取到预估费用，请稍后再试')
    return hasCosts
  }

  /** A typed period stays as long as the product allows it. */
  function typePeriod() {
    periodIsTyped = true
    estimate.renew()
  }

  /** Changing the product clears the funder, and the receipt too unless the application was started from it. */
  function takeProduct(code: unknown) {
    const product = products.find(each => each.FINANCE_GOODS_CODE === code)
    if (!product || code === form.FINANCE_GOODS_CODE) return
    const { USAGE_CYCLE, BANK_CODE, LOAN_ACCOUNT, REPAY_ACCOUNT } = form
    Object.assign(form, fromProduct(product), { FUNDER_COMPANY_CODE: '', FUNDER_COMPANY_NAME: '' }, NO_QUOTA)
    periodIsTyped &&= isInteger(USAGE_CYCLE) && !isOutOfPeriod(USAGE_CYCLE, form)
    if (periodIsTyped) form.USAGE_CYCLE = USAGE_CYCLE
    if ((LOAN_ACCOUNT || REPAY_ACCOUNT) && !is(form.BANK_CODE, BANK_CODE)) {
      Object.assign(form, NO_ACCOUNTS)
      say('产品的银行已变更，请重新选择银行账号')
    }
    if (!askedReceipt) {
      beginReceipt() // drops an answer about the former receipt
      lists.certificateList = withoutReceipt(lists.certificateList, form.STOCK_RECEIPT_CODE)
      lists.goodsList = []
      Object.assign(form, { STOCK_RECEIPT_CODE: '', STOCK_RECEIPT_NAME: '' })
    }
    Object.assign(form, amountsOf(lists.goodsList, form.FINANCE_RATIO))
    lists.costList = []
    loadCosts()
  }

  /** The products may come late: another one that the user has chosen by then stays, and so does a period that was typed. */
  function beginWithProduct() {
    if (!askedProduct || form.FINANCE_GOODS_CODE) return
    const { USAGE_CYCLE } = form
    takeProduct(askedProduct)
    if (!USAGE_CYCLE) return
    form.USAGE_CYCLE = USAGE_CYCLE
    typePeriod()
  }

  function takeFunder({ code, name }: Row) {
    Object.assign(form, { FUNDER_COMPANY_CODE: code, FUNDER_COMPANY_NAME: name }, NO_QUOTA)
    loadFunderQuota()
  }

  const isOfAnother = (receipt: unknown) => !isNull(receiptOfPapers) && !is(receipt, receiptOfPapers as string)
  /** Whether this receipt would empty papers that the user has uploaded. */
  const emptiesPapers = (receipt: unknown) =>
    isOfAnother(receipt) && withoutReceipt(lists.certificateList, form.STOCK_RECEIPT_CODE).some(row => row.FILE_PATH)

  function takeReceipt(ASSET_CODE: unknown) {
    const isLatest = beginReceipt()
    const fill = ({ data }: Answer) => {
      if (!isLatest()) return
      const { stockOrder, goodsList, certificateList } = data?.data ?? {}
      lists.goodsList = listOf(goodsList).map(line => ({ ...line, STOCK_RECEIPT_CODE: line.ASSET_CODE }))
      if (!is(ASSET_CODE, form.STOCK_RECEIPT_CODE)) {
        const kept = withoutReceipt(lists.certificateList, form.STOCK_RECEIPT_CODE)
        lists.certificateList = withReceipt(isOfAnother(ASSET_CODE) ? emptied(kept) : kept, listOf(certificateList))
        receiptOfPapers = ASSET_CODE
      }
      Object.assign(form, fromReceipt(stockOrder ?? {}), amountsOf(lists.goodsList, form.FINANCE_RATIO))
      estimate.renew()
    }
    return financeApply.getWarehouseReceiptDetail({ ASSET_CODE }, fill, explainAtOnce)
  }

  // A saved application gets the quota and the product's costs of today.
  watch(
    () => record.state,
    state => {
      if (state !== 'there') return
      estimate.keepStored()
      loadFunderQuota()
      loadCosts()
    },
  )
  if (askedReceipt) takeReceipt(askedReceipt)
  loadProducts().then(beginWithProduct)

  return { record, form, lists, isComplete, typePeriod, loadProducts, takeProduct, takeFunder, emptiesPapers, takeReceipt }
}
