/** The terms of an inquiry: filled in by its buyer, read again when the winner is chosen. */
import { codes } from '@/protocol/lists'
import { textarea, levels, pick, region, text, ticks, time, type Field, type Line } from '@/ui'
import { PLACE, minutesOpen } from './record'

/**
 * Lets the fields below write `{ must }` for `{ must: true }`.
 */
const must = true

/**
 * The period is worked out from the two times whenever it is shown, and `saved` computes it again
 * for sending, so no field holds it. The region uses the keys in `PLACE`, which `opened` joins
 * into ADDRESS: a region key changed in one place only would show an address that differs from the
 * parts sent.
 */
export const terms: (Line | Field)[] = [
  text('场次名称', 'COMPANY_PROJECT_NAME', { must, max: 30 }),
  pick('报价类型', 'QUOTATION_TYPE', codes.QUOTATION_TYPE, { must }),
  ticks('提货方式', 'DD_TYPE_TAKEDELIVERY', codes.deliveryTypeList, { must }),
  pick('支付方式', 'DD_TYPE_SETTLEMENT', codes.priceTypeInqury, { must }),
  time('开始时间', 'DATA_PROMOTER_DATE', { must, seconds: true }),
  time('结束时间', 'PR_DEN_DATE', { must, seconds: true }),
  { label: '报价时限', value: inquiry => `${minutesOpen(inquiry)}分钟` },
  pick('付款方式', ['PAYMENT_WAY_STR', 'PAYMENT_WAY'], codes.payMethodUp, { must }),
  text('收货人', 'DATAS_CONSIGNEE', { max: 20 }),
  text('收货电话', 'DATAS_CONSIGNEE_PHONE', { max: 20, keys: 'tel' }),
  region('收货地区', 'ADDRESS', {
    must,
    then: levels(...PLACE),
  }),
  text('详细地址', 'DATAS_CONSIGNEE_ADDR', { must, max: 50, long: true }),
  textarea('备注', 'PR_INQUIRY_REMARK', { max: 200 }),
]
