// @vitest-environment jsdom
/** What a form's boxes take, and what they hold back from being sent. */
import { beforeEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick, provide, reactive, shallowRef } from 'vue'
import { setPointNumber } from '@/checks'
import { FAILED, type Failed } from '../page/acting'
import { pick, telephone, text } from './fields'
import FieldItem from './FieldItem.vue'
import { useRows } from './rows'
import { heldBack, noteTyped } from './typed'
import { sheets } from '../sheets/sheets'
import type { Field, Row } from '../screen'

/**
 * Vitest moves vi.mock above the imports, so its factory can reach this array only because
 * vi.hoisted creates it just as early.
 */
const said = vi.hoisted(() => [] as string[])
vi.mock('@/phone/messages', async original => ({ ...(await original<object>()), say: (text: string) => said.push(text) }))
Element.prototype.scrollIntoView = () => {}
beforeEach(() => void (said.length = 0))

/**
 * Mounts one field over a reactive copy of the values. The functions it returns play the user, and
 * problems() runs the guards anew on each call, so it tells what holds the form back at that
 * moment.
 */
function mount(field: Field, values: Row) {
  const row: Row = reactive({ ...values })
  const guards: Failed['guards'] = new Set()
  const failed: Failed = Object.assign(shallowRef(), { guards })
  const place = document.createElement('div')
  // A component doesn't inject what it provides itself, so a parent provides FAILED and the field
  // is its child.
  const app = createApp({ setup: () => (provide(FAILED, failed), () => h(FieldItem, { field, row })) })
  app.mount(place)
  const box = place.querySelector<HTMLInputElement>('input')!
  const fire = async (type: string, more: object = {}) => {
    box.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), more))
    // Vue updates the DOM in a later tick; without the wait a test would see the box as it was
    // before the event.
    await nextTick()
  }
  return {
    row,
    place,
    box,
    problems: () => [...guards].map(guard => guard()?.message).filter(Boolean),
    async type(now: string) {
      box.value = now
      await fire('input', { inputType: 'insertText', data: '…' })
    },
    // Plays an input method: each step is the whole content of the box, and no input event follows
    // the end of the composition.
    async compose(...steps: string[]) {
      await fire('compositionstart')
      for (const now of steps) {
        box.value = now
        await fire('input', { isComposing: true })
      }
      await fire('compositionend')
    },
    leave: () => fire('blur'),
  }
}

/**
 * 25 characters, so the stored name is already over the limit of 20 in the next test.
 */
const BANK = '澄州农村商业银行股份有限公司临江经济技术开发区支行'

test('a limit holds what the user adds, not what came', async () => {
  const field = text('开户行', 'BANK', { max: 20 })
  const { row, problems, type, leave } = mount(field, { BANK })
  await leave()
  expect(problems()).toEqual([])
  await type(BANK.replace('临江', '澄江'))
  await type(BANK.slice(0, -2))
  expect([problems(), said]).toEqual([[], []])
  // Emptying the box doesn't lower the allowance: the 25 characters that came may be typed again,
  // but 28 are refused.
  await type('')
  await type(BANK)
  expect([problems(), said]).toEqual([[], []])
  await type(BANK + '营业部')
  expect(problems()).toEqual(['开户行不能超过20个字符'])
  // A copy of the row is held too.
  expect(heldBack(field, { ...row })).toBeTruthy()
  // Set by the program and not typed, so even 29 characters pass.
  row.BANK = BANK + '营业部二'
  expect(problems()).toEqual([])
  // A new value from outside replaces the old allowance: 24 characters were fine before, but now
  // the limit of 20 counts.
  row.BANK = '建行'
  await type(BANK.slice(1))
  expect(problems()).toEqual(['开户行不能超过20个字符'])
})

test('a text that was wrong in one box holds the copies of its row, and nothing any more once it is corrected', async () => {
  const field = text('收货人', 'NAME', { max: 2 })
  const form = reactive<Row>({ rows: [] })
  const { row, type } = mount(field, { NAME: '' })
  await type('一二三')
  useRows(form, 'rows', { copy: {} }).rowActions[0]!.run(row)
  // Corrects only the first row; the copy made before still has the three characters.
  await type('一二')
  const [copy] = form.rows
  expect(heldBack(field, copy)).toBeTruthy()
  copy.NAME = '一'
  noteTyped(field, copy, '一二三')
  expect(heldBack(field, { NAME: '一二三' })).toBeUndefined()
})

test('a box that serves another field writes into that one', async () => {
  const field = reactive(text('灰分', 'VALUE_0'))
  const { row, type } = mount(field, { VALUE_0: '', VALUE_1: '' })
  field.value = 'VALUE_1'
  // The box must be rendered with the new key before the typing starts.
  await nextTick()
  await type('9.5')
  expect(row).toEqual({ VALUE_0: '', VALUE_1: '9.5' })
})

test('a limit holds in a record that lacks the key', async () => {
  const { problems, type } = mount(text('备注', 'REMARK', { max: 2 }), {})
  await type('一二三')
  expect(problems()).toEqual(['备注不能超过2个字符'])
})

// Each case has the stored value, the composing steps, the result and the first message. A wrong
// composition is undone as a whole: "8百" in an empty box leaves it empty, not "8".
test.each([
  ['7', ['7bai', '7百'], '7', '请输入数字'],
  ['7', ['7５', '7５'], '75', undefined],
  ['', ['8百'], '', '请输入数字'],
  // A stored number with three decimals takes another digit, but no word and no second point.
  ['7.125', ['7.125百'], '7.125', '请输入数字'],
  ['7.125', ['7.1.25'], '7.125', '请输入数字'],
])('a number box that holds "%s" and gets %j composed keeps "%s"', async (before, steps, after, message) => {
  const { row, box, compose } = mount(text('单价', 'PRICE', { keys: 'decimal', clean: setPointNumber }), { PRICE: before })
  await compose(...steps)
  expect([box.value, row.PRICE, said[0]]).toEqual([after, after, message])
})

test('a telephone number is never wiped: untouched it is sent, and a wrong one that was typed is held back', async () => {
  const { row, problems, type, leave } = mount(telephone('联系电话', 'PHONE'), { PHONE: '0351-1234567转801至803' })
  await leave()
  expect([row.PHONE, problems()]).toEqual(['0351-1234567转801至803', []])
  await type('0351-1234567转801至8039')
  // Back to the text that came, so leaving the box raises no complaint.
  await type('0351-1234567转801至803')
  await leave()
  expect(problems()).toEqual([])
  await type('1381234567')
  // An incomplete number is normal during typing, so the message waits until the box is left.
  expect(said).toEqual([])
  await leave()
  expect([row.PHONE, problems(), said]).toEqual(['1381234567', ['请输入正确的联系方式'], ['请输入正确的联系方式']])
  await type('13812345678')
  await leave()
  expect([row.PHONE, problems()]).toEqual(['13812345678', []])
})

test.each([
  ['the present one', { name: '澄州港', code: 15 }, 0],
  ['another of the same name', { name: '澄州港', code: 16 }, 1],
])('what depends on a choice follows another one, not the same again: %s', async (_, choice, times) => {
  const then = vi.fn()
  // The stored code is the text "15" and the choice brings the number 15; they must count as
  // equal, or choosing the same port again would run what depends on it.
  const { row, place } = mount(pick('港口', ['PORT', 'PORT_CODE'], [], { then }), { PORT: '澄州港', PORT_CODE: '15' })
  place.querySelector('button')!.click()
  await vi.waitUntil(() => sheets.length)
  sheets[0]!.close(choice)
  await nextTick()
  expect([then.mock.calls.length, row.PORT]).toEqual([times, '澄州港'])
})
