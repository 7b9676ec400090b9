/** The application being edited, and the values that its product, funder and receipt fill in. */
import { reactive, watch } from 'vue'
import { attributes, blanks, fieldsOf, listOf } from '@/format'
import { query } from '@/navigation'
import { latestOnly } from '@/protocol/latest'
import { explainAtOnce, type Answer } from '@/protocol/request'
import { user } from '@/session'
import { useRecord, type Row } from '@/ui'
import { financeApply } from '../api'
import { amountsOf } from './amounts'
import { blankCertificates, withReceipt, withoutReceipt } from './certificates'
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

  function take({ data }: Answer) {
    const saved = data?.data
    if (!saved) return
    Object.assign(lists, {
      certificateList: listOf(data.certificateList),
      goodsList: listOf(data.goodsList),
      costList: listOf(data.costList),
    })
    return saved.DISPOSE_INFO_JSON ? { ...saved, DISPOSE_INFO_JSON_OBJ: attributes(saved.DISPOSE_INFO_JSON) } : saved
  }

  /** The products are cached; the request is repeated while the list is empty. */
  async function loadProducts() {
    if (!products.length) await financeApply.getFinanceGoodsList({ pageSize: 99 }, ({ data }) => (products = listOf(data?.page?.result)))
    return products
  }

  function loadCosts() {
    const { FINANCE_GOODS_CODE } = form
    return financeApply.getFinanceGoodsCost({ FLAG: 1, ROLE_CODE: 'FINANCE', FINANCE_GOODS_CODE }, ({ data }) => {
      if (FINANCE_GOODS_CODE !== form.FINANCE_GOODS_CODE) return
      lists.costList = listOf(data?.data?.cost)
      estimate.renew()
    })
  }

  /** Changing the product clears the funder, and the receipt too unless the application was started from it. */
  function takeProduct(code: unknown) {
    const product = products.find(each => each.FINANCE_GOODS_CODE === code)
    if (!product || code === form.FINANCE_GOODS_CODE) return
    Object.assign(form, fromProduct(product), { FUNDER_COMPANY_CODE: '', FUNDER_COMPANY_NAME: '' }, NO_QUOTA)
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
    if (USAGE_CYCLE) form.USAGE_CYCLE = USAGE_CYCLE
  }

  function takeFunder({ code, name }: Row) {
    Object.assign(form, { FUNDER_COMPANY_CODE: code, FUNDER_COMPANY_NAME: name }, NO_QUOTA)
    loadQuota(form)
  }

  function takeReceipt(ASSET_CODE: unknown) {
    const isLatest = beginReceipt()
    const fill = ({ data }: Answer) => {
      if (!isLatest()) return
      const { stockOrder, goodsList, certificateList } = data?.data ?? {}
      lists.goodsList = listOf(goodsList).map(line => ({ ...line, STOCK_RECEIPT_CODE: line.ASSET_CODE }))
      lists.certificateList = withReceipt(lists.certificateList, form.STOCK_RECEIPT_CODE, listOf(certificateList))
      Object.assign(form, fromReceipt(stockOrder ?? {}), amountsOf(lists.goodsList, form.FINANCE_RATIO))
      estimate.renew()
    }
    return financeApply.getWarehouseReceiptDetail({ ASSET_CODE }, fill, explainAtOnce)
  }

  // A saved application gets the quota and the product's costs of today.
  watch(
    () => record.state,
    state => state === 'there' && Promise.all([loadQuota(form), loadCosts()]),
  )
  if (askedReceipt) takeReceipt(askedReceipt)
  loadProducts().then(beginWithProduct)

  return { record, form, lists, estimate, loadProducts, takeProduct, takeFunder, takeReceipt }
}
