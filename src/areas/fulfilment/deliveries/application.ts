/** The fields of a buyer's delivery application (shipped or picked up) other than its goods. The seller's delivery form shares some. */
import { total } from '../quantities'
import { is, trim } from '@/checks'
import { blanks } from '@/format'
import { codes } from '@/protocol/lists'
import { textarea, date, levels, radio, region, telephone, text, type Field, type Line, type Row } from '@/ui'

/** The keys of a region's names and codes, separated by spaces. */
export const regionKeys = (prefix: string) =>
  ['PROVINCE', 'CITY', 'TOWN'].flatMap(level => [`${prefix}_${level}`, `${prefix}_${level}_CODE`]).join(' ')
export const place = (label: string, key: string, prefix: string) =>
  region(label, key, {
    hint: '请选择地址',
    then: levels(`${prefix}_PROVINCE`, `${prefix}_CITY`, `${prefix}_TOWN`),
  })

/** A new application; `detail` takes the order's lines. */
export const newApplication = (): Row => ({
  ...blanks('ORDER_BILLCODE CONTRACT_BILLCODE CONTRACT_OTHERCODE'),
  DD_TYPE_TAKEDELIVERY: '1',
  ...blanks('DELIVERY_DATE_END DATAS_DRIVER DATAS_DRIVERPHONE DATAS_CARNUM ADDR REMARK'),
  ...blanks(regionKeys('AREA')),
  detail: [],
})

/** Each side has its own number for the contract. Maps both from the prepared record's field names to the application's. */
export const numbersOf = ({ ORDER_BILLCODE = '', SCONTRACT_OTHERCODE = '', SCONTRACT_BILLCODE = '' }: Row) => ({
  ORDER_BILLCODE,
  CONTRACT_BILLCODE: SCONTRACT_OTHERCODE,
  CONTRACT_OTHERCODE: SCONTRACT_BILLCODE,
})
export const numbers: Line[] = [
  { label: '订单号', value: 'ORDER_BILLCODE' },
  { label: '合同号', value: 'CONTRACT_BILLCODE' },
  { label: '对方合同号', value: 'CONTRACT_OTHERCODE' },
]

export const applied = ({ detail }: Row) => total(detail, 'APPLY_WEIGHT')
export const isPickedUp = ({ DD_TYPE_TAKEDELIVERY }: Row) => is(DD_TYPE_TAKEDELIVERY, 1)
export const terms: (Line | Field)[] = [
  ...numbers,
  radio('提货方式', ['', 'DD_TYPE_TAKEDELIVERY'], codes.deliveryTypeList, { must: true }),
  date('截止日期', 'DELIVERY_DATE_END'),
  text('司机', 'DATAS_DRIVER', { max: 20, hint: '请输入司机姓名', when: isPickedUp }),
  telephone('联系电话', 'DATAS_DRIVERPHONE', { when: isPickedUp }),
  text('车牌号', 'DATAS_CARNUM', { max: 10, clean: trim, when: isPickedUp }),
  place('收货地址', 'address', 'AREA'),
  textarea('详细地址', 'ADDR', { max: 50 }),
  textarea('备注', 'REMARK'),
  { label: '预提数量', value: applied, hint: '按明细自动合计' },
]

/** The record that is sent, with the lines that it is to hold. */
export const applicationOf = (form: Row, detail: Row[]) => ({ ...form, address: undefined, GOODS_WEIGHT: applied(form), detail })
