/*
 * Exercises the entries without a screen. One test repairs a new request fault by fault until
 * `faultOf` finds nothing, which proves both the set of required entries and their order. The
 * tables then call the hooks `leave`, `fault` and `then` directly on small rows and look at what
 * those rows hold afterwards.
 */
import { expect, test, vi } from 'vitest'
import type { Field, Row } from '@/ui'
import type { Entry } from '../entries'
import { container, head, invoice } from './fields'
import { blankGoods, faultOf, newRequest } from './request'

// Vitest hoists this above the imports, so the entries load with the stub in place of the real
// messages.
vi.mock('@/phone/messages', () => ({ say: vi.fn() }))

/**
 * Labels must be unique within a list, as the first match wins.
 */
const field = (entries: Entry[], label: string) => entries.find(entry => entry.label === label) as Field

test('a request for railway boxes with an invoice is asked for everything, in the order of the screen', () => {
  // Holds only the values that steer a branch or must pass a format test; the rest are filled with
  // "1", which is valid both as a whole number and as an amount.
  const right: Row = {
    ...{ QC_TYPE: '2', IS_AT_STATION: 0, XSDM: 'XS01' },
    ...{ SENDER_OPERATOR_ID_CARD: '14010519800101123x', SENDER_OPERATOR_PHONE: '03511234567', TAX_PHONE: '400-1234567' },
  }
  const request = newRequest({})
  const said: string[] = []
  // The limit of 99 ends the loop if a repair fails to remove its fault, so the test fails instead
  // of hanging.
  for (let fault = faultOf(request); fault && said.length < 99; fault = faultOf(request)) {
    // A star marks an entry that is typed, no star one that is chosen.
    said.push(fault.message.replace('请选择', '').replace('请输入', '*'))
    // The fault names the object to repair, which may be the request, its container, its invoice
    // or a goods row.
    fault.row![fault.key!] = fault.key === 'details' ? [blankGoods()] : (right[fault.key!] ?? '1')
  }
  expect(said).toEqual(
    `请车类型 计划装船日期 港口 起始日期 终止日期 *客户 发货单位 发站 装车地点 是否危险品 货物特征 是否超长限制 是否超重 收货单位 到站 卸车地点 车种
    *需求车数 *车吨方式 *需求吨数 是否货物混装运输 是否小规模纳税人 是否已在站 预计到站时间 是否电子运单 是否电子发票 是否网银支付 付费方式
    *发货经办人姓名 *发货经办人身份证 *发货经办人手机 是否怕湿 是否散堆装 煤炭颗粒度是否≤35mm 是否装车日期确定
    *集装箱总数 箱型代码 箱属代码 *铁路箱可传预约号 *箱类名称 集装箱类型标志
    发票类型 *受票方名称 *纳税人开户行 *纳税人识别号 *纳税人账户 *纳税人地址 *纳税人电话
    请新增货物明细 明细1的货物名称 明细1的发站 明细1的到站 明细1的是否拆箱 明细1的装卸类型`.split(/\s+/),
  )

  // Copies the valid first row and spoils an optional field, which shows that optional values are
  // tested once filled and that rows count from 1.
  request.details.push({ ...request.details[0], SECTION_NUMBER: '05' })
  expect(faultOf(request)?.message).toBe('明细2的节数请输入大于0的整数')
})

test.each([
  ['需求车数', '5', '5', undefined],
  ['需求车数', '05', '05', '需求车数请输入大于0的整数'],
  ['需求吨数', '3', '3.00', undefined],
  ['需求吨数', '1.005', '1.01', undefined],
  ['需求吨数', '0.009', '0.009', '需求吨数不能小于0.01'],
  ['需求吨数', '.', '.', '需求吨数不能小于0.01'],
  ['需求吨数', '5吨', '5吨', '需求吨数不能小于0.01'],
  ['发货经办人身份证', '1401051980010112', '1401051980010112', '身份证号格式不正确'],
])('leaving %s with "%s" keeps "%s", and says %s', (label, typed, kept, message) => {
  const { value, leave, fault } = field(head, label)
  const request = { [value]: typed }
  leave!(request)
  // `fault` gets the text as typed, while the record shows what `leave` made of it.
  expect([request[value], fault!(typed)]).toEqual([kept, message])
})

test.each([
  [
    '请车类型',
    head,
    { QC_TYPE: '1', container: { XLMC: '通用箱' } },
    { PR_CONTAINER_FLAG: '否', container: { XLMC: '', TOTAL_CONTAINERS: null } },
  ],
  [
    '到站',
    head,
    { UNLOAD_ADDRESS_CODE: 'U', LOAD_ADDRESS_CODE: 'L' },
    { UNLOAD_ADDRESS_CODE: '', LOAD_ADDRESS_CODE: 'L', RECEIVE_BUREAU_CODE: 'B' },
  ],
  ['是否已在站', head, { IS_AT_STATION: '1', YJ_ETA_TIME: '2030-01-01' }, { YJ_ETA_TIME: '' }],
  ['箱属代码', container, { XSDM: 'XS02', XQSLH: '77' }, { XQSLH: '' }],
  ['发票类型', invoice, { INVOICE_TYPE: '0', TAX_ID: '9' }, { TAX_ID: '' }],
  ['发票类型', invoice, { INVOICE_TYPE: '3', TAX_ID: '9' }, { TAX_ID: '9' }],
])('what a new %s changes', (label, entries, row, after) => {
  // The name is not empty, so the deletion for the blank option stays out of play; only the
  // stations use the bureau code.
  field(entries, label).then!(row, { name: '任一', BUREAU_CODE: 'B' })
  expect(row).toMatchObject(after)
})
