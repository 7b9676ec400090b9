/** The sheets in which rows and chips are chosen, or a short form is filled. */
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import type { Inside } from './inside'

declare const inside: Inside
/** The requests, resets and result recorded by the code that opened the sheet. */
declare const seen: { asked: object[]; resets: number; given?: unknown }

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const given = (page: Page) => expect.poll(() => page.evaluate(() => seen.given))

test.describe('over any page', () => {
  let page: Page
  test.beforeEach(async ({ open }) => {
    page = await open('buyer', '', undefined, '/journeys/inside.html')
    await page.waitForFunction(() => 'inside' in window && inside.top.value)
    await page.evaluate(() => (Object.assign(window, { seen: { asked: [], resets: 0 } }), inside.settled()))
  })

  test('rows are ticked over several pages, checked together, and forgotten by a search', async () => {
    await page.evaluate(async () => {
      const { chooseRows } = await inside.ui()
      const all = Array.from({ length: 20 }, (_, at) => ({ CODE: `JS${at + 101}`, PAYEE: at === 1 ? '乙' : '甲' }))
      chooseRows({
        title: '待付款结算单',
        from: {
          ask: async (asked = {}, success) => {
            seen.asked.push(asked)
            const found = all.filter(row => row.CODE.includes(asked.KEYWORD))
            const result = found.slice(asked.pageNo * 10 - 10, asked.pageNo * 10)
            success?.({ data: { page: { result, totalPage: Math.ceil(found.length / 10) } } })
          },
          search: ['KEYWORD', '结算单编号'],
          paging: 'record',
          take: row => ({ ...row, checked: true }),
        },
        head: 'CODE',
        lines: [{ label: '收款方', value: 'PAYEE' }],
        nothing: '请选择结算单',
        check: rows => new Set(rows.map(row => row.PAYEE)).size > 1 && '收款方不一致',
      }).then(rows => (seen.given = rows))
    })
    const search = async (text: string) => {
      await page.getByPlaceholder('结算单编号').fill(text)
      await page.keyboard.press('Enter')
    }
    await page.getByText('JS103').tap()
    await search('JS1')
    await button(page, '确定').tap()
    await expect(page.getByText('请选择结算单')).toBeVisible()

    for (const code of ['JS102', 'JS101']) await page.getByText(code).tap()
    await button(page, '确定').tap()
    await expect(page.getByText('收款方不一致')).toBeVisible()
    await page.getByText('JS102').tap()
    await page.getByText('JS110').scrollIntoViewIfNeeded()
    await page.getByText('JS120').tap()
    await expect(page.getByText('没有更多了')).toBeAttached()
    await button(page, '确定').tap()
    await given(page).toEqual(['JS101', 'JS120'].map(CODE => ({ CODE, PAYEE: '甲', checked: true })))
    expect(await page.evaluate(() => seen.asked.slice(2))).toEqual([{ pageSize: 10, pageNo: 2, totalPage: 2, KEYWORD: 'JS1' }])
  })

  test('a sheet in which something was typed asks before a tap beside it or the back key closes it', async () => {
    const openForm = async () => {
      await page.evaluate(async () => {
        const { sheet, FormSheet, text } = await inside.ui()
        sheet(FormSheet, { title: '驳回', row: {}, fields: [text('原因', 'REASON')], action: { text: '保存', run() {} } })
      })
      await expect(reason).toBeVisible()
    }
    const reason = page.getByRole('textbox', { name: '原因' })
    const tapBeside = () => page.locator('.van-overlay:visible').tap({ position: { x: 20, y: 20 } })
    await openForm()
    await tapBeside()
    await expect(reason).toHaveCount(0)

    await openForm()
    await reason.fill('数量不符')
    await tapBeside()
    await button(page, '继续填写').tap()
    await expect(button(page, '继续填写')).toHaveCount(0)
    await expect(reason).toHaveValue('数量不符')
    await page.goBack()
    await button(page, '关闭').tap()
    await expect(reason).toHaveCount(0)
  })

  test('chips keep their marks through a search, and a reset tells the form at once', async () => {
    const openChips = () =>
      page.evaluate(async () => {
        const { chooseChips } = await inside.ui()
        const ports = ['天津港', '青岛港', '黄骅港'].map((name, code) => ({ name, code }))
        const from = async (text = '') => {
          const result = ports.filter(port => port.name.includes(text))
          return { result, totalCount: result.length }
        }
        const rules = { chosen: [{ code: '0', name: '天津港' }], many: true, search: true, reset: () => seen.resets++ }
        chooseChips('中转港', from, rules).then(marked => (seen.given = marked?.map(port => port.name)))
      })
    await openChips()
    await expect(button(page, '天津港')).toHaveAttribute('aria-pressed', 'true')
    await page.getByPlaceholder('请输入').fill('黄')
    await button(page, '搜索').tap()
    await expect(button(page, '天津港')).toHaveCount(0)
    await button(page, '黄骅港').tap()
    await button(page, '完成').tap()
    await given(page).toEqual(['天津港', '黄骅港'])

    await expect(button(page, '完成')).toHaveCount(0)
    await openChips()
    await button(page, '重置').tap()
    expect(await page.evaluate(() => seen.resets)).toBe(1)
    await button(page, '完成').tap()
    await given(page).toEqual([])
  })
})
