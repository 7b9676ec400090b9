/** The sheets in which rows and chips are chosen, or a short form is filled. */
import type { Page } from '@playwright/test'
import { expect, test } from './app'
import { flick, tapTwice, typeAt } from './gestures'
import type { Inside } from './inside'
import { says, underBand, unfold } from './taps'

/**
 * Both names exist only in the browser. A function given to page.evaluate runs there and cannot
 * see this file's variables, so what it needs is passed as an argument or kept in seen.
 */
declare const inside: Inside
/** What the code that opened the sheet records: requests, resets, the result, the record of a form; and the server's next answer. */
declare const seen: { asked: object[]; resets: number; given?: unknown; row: Record<string, unknown>; answer(): void }

/**
 * The name must match exactly, so a button whose name merely contains the word is not found.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
/**
 * Polls, because the sheet's promise may hand over its result a little after the tap that confirms
 * it.
 */
const given = (page: Page) => expect.poll(() => page.evaluate(() => seen.given))

test.describe('over any page', () => {
  let page: Page
  // Each test starts with a fresh seen, so no requests or results are left from the one before.
  // The wait for inside comes first, because the page sets it itself and evaluate would fail
  // without it.
  test.beforeEach(async ({ open }) => {
    page = await open('buyer', '', undefined, '/journeys/inside.html')
    await page.waitForFunction(() => 'inside' in window && inside.top.value)
    await page.evaluate(() => (Object.assign(window, { seen: { asked: [], resets: 0 } }), inside.settled()))
  })

  test('rows are ticked over several pages and searches, and checked together', async () => {
    await page.evaluate(async () => {
      const { chooseRows } = await inside.ui()
      // Twenty rows, JS101 to JS120, make two pages of ten. Only JS102 has another payee, so it is
      // the one row that cannot be confirmed together with others.
      const all = Array.from({ length: 20 }, (_, at) => ({ CODE: `JS${at + 101}`, PAYEE: at === 1 ? '乙' : '甲' }))
      chooseRows({
        title: '待付款结算单',
        from: {
          ask: async (asked = {}, success) => {
            seen.asked.push(asked)
            // KEYWORD has to be a string even before a search: includes(undefined) would look for
            // the word "undefined" and find no row. An empty string finds all 20.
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
        // Gives false when the rows may go together and otherwise the words to show, which also
        // keep the sheet open.
        check: rows => new Set(rows.map(row => row.PAYEE)).size > 1 && '收款方不一致',
      }).then(rows => (seen.given = rows))
    })
    const search = async (text: string) => {
      await page.getByPlaceholder('结算单编号').fill(text)
      await page.keyboard.press('Enter')
    }
    await button(page, '确定').tap()
    await expect(page.getByText('请选择结算单')).toBeVisible()

    for (const code of ['JS103', 'JS104']) await page.getByText(code).tap()
    const codes = page.locator('.chooser-rows').getByRole('heading')
    await search('JS120')
    // Ticked rows stay at the head although the search does not find them. JS104 is then unticked,
    // so the next search no longer brings it to the front.
    await expect(codes).toHaveText(['JS103', 'JS104', 'JS120'])
    await page.getByText('JS104').tap()
    await search('JS1')
    // JS1 matches all 20 rows, and the first page holds JS101 to JS110. The ticked JS103 belongs
    // to it and moves to the front without appearing twice, so there are 10 rows and not 11.
    await expect(codes).toHaveCount(10)
    await expect(codes.first()).toHaveText('JS103')

    for (const code of ['JS102', 'JS101']) await page.getByText(code).tap()
    await button(page, '确定').tap()
    await expect(page.getByText('收款方不一致')).toBeVisible()
    await page.getByText('JS102').tap()
    // Reaching the end of the first page makes the list ask for the second, which holds JS120.
    await page.getByText('JS110').scrollIntoViewIfNeeded()
    await page.getByText('JS120').tap()
    await expect(page.getByText('没有更多了')).toBeAttached()
    await button(page, '确定').tap()
    // The rows come in the order in which they were ticked, not in the list's, and each has passed
    // through take, which adds checked.
    await given(page).toEqual(['JS103', 'JS101', 'JS120'].map(CODE => ({ CODE, PAYEE: '甲', checked: true })))
    // The first three requests are the opening, JS120 and JS1. After them there may be just one,
    // for page 2, and it carries the totalPage that the answer before it gave.
    expect(await page.evaluate(() => seen.asked.slice(3))).toEqual([{ pageSize: 10, pageNo: 2, totalPage: 2, KEYWORD: 'JS1' }])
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
    // The point lies 20 px from the overlay's corner, because a tap at its middle could land on
    // the sheet.
    const tapBeside = () => page.locator('.van-overlay:visible').tap({ position: { x: 20, y: 20 } })
    await openForm()
    // Nothing was typed yet, so the sheet closes without a question.
    await tapBeside()
    await expect(reason).toHaveCount(0)

    await openForm()
    await reason.fill('数量不符')
    await tapBeside()
    await button(page, '继续填写').tap()
    await expect(button(page, '继续填写')).toHaveCount(0)
    await expect(reason).toHaveValue('数量不符')
    // The back key has to raise the same question as the tap beside the sheet; only the answer 关闭
    // gives up the text.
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
        // The chosen code is the string "0", while the list has the number 0. The chip must be
        // marked all the same.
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
    // 天津港 was not among the chips shown when 完成 was tapped, yet its mark still counts.
    await given(page).toEqual(['天津港', '黄骅港'])

    await expect(button(page, '完成')).toHaveCount(0)
    await openChips()
    await button(page, '重置').tap()
    // The reset is recorded before 完成 is tapped. Confirming afterwards gives an empty list, not
    // undefined.
    expect(await page.evaluate(() => seen.resets)).toBe(1)
    await button(page, '完成').tap()
    await given(page).toEqual([])
  })

  test('what was flicked counts as it comes to rest, even if it is confirmed before', async () => {
    await page.evaluate(async () => {
      const { FormSheet, pick, region, sheet, time } = await inside.ui()
      const names = (word: string) => Array.from({ length: 60 }, (_, at) => `${word}${at + 1}号`)
      const regions = async () => names('区').map(name => ({ AREA_NAME: name, AREA_CODE: name }))
      seen.row = { COMPANY: '公司9号', PLACE: '区9号', TIME: '2026-05-06 10:20' }
      sheet(FormSheet, {
        row: seen.row,
        fields: [
          pick(
            '公司',
            'COMPANY',
            names('公司').map(name => ({ name })),
          ),
          region('地区', 'PLACE', { regions }),
          time('时间', 'TIME'),
        ],
        action: { text: '保存', run() {} },
      })
    })
    for (const [name, key] of Object.entries({ 公司: 'COMPANY', 地区: 'PLACE', 时间: 'TIME' })) {
      await unfold(page, name)
      const wheel = page.locator('.van-picker-column').first()
      const former = (await underBand(page).first().textContent())!
      await flick(wheel, -120)
      // Works out where the wheel will rest while it may still be turning: the inline transform
      // already holds the goal. With rows of 44 px, a wheel 264 px high and a shift of -286 px,
      // way is 132 + 286 = 418, and 418 / 44 = 9.5 gives index 9, the tenth row.
      const aim = await wheel.locator('ul').evaluate((rows: HTMLElement) => {
        const { height } = rows.children[0]!.getBoundingClientRect()
        const way = rows.parentElement!.clientHeight / 2 - new DOMMatrix(rows.style.transform).m42
        return rows.children[Math.floor(way / height)]!.textContent!
      })
      // If the flick had not moved the wheel, the check below would prove nothing.
      expect(aim).not.toBe(former)
      await button(page, '确定').tap()
      await expect(wheel).toHaveCount(0)
      // Contains and not equals, because aim is the text of the first wheel alone and a time is
      // made of several.
      expect(await page.evaluate(key => seen.row[key], key)).toContain(aim)
    }
  })

  test('what is chosen stands on its wheel, even if the list has no such row, and 确定 keeps it', async () => {
    const before = { NAME: '公司37', CODE: 37, GOODS: '冶金焦', PLACE: '进口', BANK: '' }
    await page.evaluate(async row => {
      const { FormSheet, pick, region, sheet } = await inside.ui()
      // Page 1 has codes 1 to 20 and page 2 has 21 to 40, so 公司37 is not in the first answer and
      // must still stand on its wheel.
      const companies = async (_?: string, page = 1) => {
        const result = Array.from({ length: 20 }, (_, at) => page * 20 - 19 + at).map(code => ({ code, name: `公司${code}` }))
        return { result, totalCount: 60 }
      }
      const goods = [{ name: '动力煤' }, { name: '冶金焦(准一级)' }]
      const regions = async () => [{ AREA_NAME: '北京市', AREA_CODE: '11', children: [{ AREA_NAME: '市辖区', AREA_CODE: '1101' }] }]
      const then = () => seen.resets++
      seen.row = { ...row }
      sheet(FormSheet, {
        row: seen.row,
        fields: [
          pick('单位', ['NAME', 'CODE'], companies, { must: true, then }),
          pick('品名', 'GOODS', goods, { must: true, then }),
          region('产地', 'PLACE', { regions, then }),
          pick('账号', 'BANK', companies, { must: true }),
        ],
        action: { text: '保存', run() {} },
      })
    }, before)
    for (const [name, held] of Object.entries({ 单位: ['公司37'], 品名: ['冶金焦'], 产地: ['进口', '', ''], 账号: ['公司1'] })) {
      await unfold(page, name)
      await expect(underBand(page)).toHaveText(held)
      await button(page, '确定').tap()
      await expect(underBand(page)).toHaveCount(0)
    }
    // Confirming what was already there must not call then, so resets stays 0. 账号 was empty, so it
    // takes the row under the band, 公司1; it has no then that could count.
    expect(await page.evaluate(() => [seen.resets, seen.row])).toEqual([0, { ...before, BANK: '公司1' }])

    // Turned away from it, the wheels give a whole place; turned back, what was there.
    for (const [held, wheel, turns, now] of [
      ['进口', 0, ['北京市'], '北京市市辖区'],
      ['北京市东郊', 1, ['市辖区', '东郊'], '北京市东郊'],
    ] as const) {
      await page.evaluate(held => (seen.row.PLACE = held), held)
      await unfold(page, '产地')
      for (const [at, name] of turns.entries()) {
        // The first turn goes one way and the second back again, so the second case ends at the 东郊
        // it began with, a name that regions does not have.
        await flick(page.locator('.van-picker-column').nth(wheel), at ? 120 : -120)
        await expect(underBand(page).nth(wheel)).toHaveText(name)
      }
      await button(page, '确定').tap()
      await expect(underBand(page)).toHaveCount(0)
      expect(await page.evaluate(() => seen.row.PLACE)).toBe(now)
    }
  })

  test('确定 waits for the list, and during a search for its result; the way back waits for neither', async () => {
    await page.evaluate(async () => {
      const { FormSheet, pick, sheet } = await inside.ui()
      // The list stays pending until the test calls seen.answer. Each request replaces that
      // function, so only the latest one can be answered. 块煤 is there twice, so a search for its
      // exact name still gives two results.
      const goods = (text = '') =>
        new Promise<any>(resolve => {
          seen.asked.push({ text })
          const result = ['动力煤', '焦煤', '冶金焦', '块煤', '块煤'].filter(name => name.includes(text)).map(name => ({ name }))
          seen.answer = () => resolve({ result, totalCount: result.length })
        })
      seen.row = { GOODS: '动力煤' }
      sheet(FormSheet, { row: seen.row, fields: [pick('品名', 'GOODS', goods)], action: { text: '保存', run() {} } })
    })
    const answer = async (text: string) => {
      // Waits until the expected request is the latest; otherwise seen.answer could still belong
      // to an earlier one.
      await expect.poll(() => page.evaluate(() => seen.asked.at(-1))).toEqual({ text })
      await page.evaluate(() => seen.answer())
    }
    const search = page.getByPlaceholder('请输入搜索关键词')
    await unfold(page, '品名')
    await page.goBack()
    await expect(search).toHaveCount(0)
    await unfold(page, '品名')
    await button(page, '确定').tap()
    // While the list is still loading there is no row to take, so 确定 only shows a notice and the
    // sheet stays open.
    await says(page, '请选择')
    await answer('')
    await expect(underBand(page)).toHaveText('动力煤')

    // Of several results nobody has seen any yet, so the user chooses.
    for (const [text, first] of [
      ['块煤', '块煤'],
      ['焦', '焦煤'],
    ] as const) {
      await search.fill(text)
      await button(page, '确定').tap()
      await expect(page.locator('.van-picker__loading')).toBeVisible()
      await answer(text)
      // 焦 finds 焦煤 and 冶金焦. The early 确定 takes neither: the sheet stays open with the first of
      // them under the band.
      await expect(underBand(page)).toHaveText(first)
    }

    // The field still holds 焦, so typing at position 0 makes it 冶金焦.
    await typeAt(search, 0, '冶金', 'Enter')
    // An open keyboard would cover the results.
    await expect(search).not.toBeFocused()
    await button(page, '确定').tap()
    await answer('冶金焦')
    // This search has a single result, so the 确定 tapped before the answer takes it and closes the
    // sheet.
    await expect(search).toHaveCount(0)
    expect(await page.evaluate(() => seen.row)).toEqual({ GOODS: '冶金焦' })
  })

  test('a step back closes the question over a picture, and not the picture', async () => {
    await page.evaluate(async () => {
      const { showFiles } = await inside.ui()
      showFiles('附件', [{ FILE_NAME: '磅单.png', FILE_PATH: 'sample/1.png' }])
    })
    await page.getByText('磅单.png').tap()
    const picture = page.locator('.van-image-preview')
    await expect(picture).toBeVisible()
    // void drops the promise of sure. If it were returned, evaluate would wait for an answer to
    // the question that this test never gives.
    await page.evaluate(async () => void (await inside.ui()).sure('是否继续？'))
    await expect(page.getByRole('alertdialog')).toBeVisible()
    // Three sheets are open: the list of files, the picture and the question. Each step back may
    // close just one, which leaves two and then one.
    for (const left of [2, 1]) {
      await page.goBack()
      await expect(page.locator('[id^=sheet-]:not([inert])')).toHaveCount(left)
      await page.waitForTimeout(300)
    }
    await expect(picture).toHaveCount(0)
    await expect(page.getByText('磅单.png')).toBeVisible()
  })

  test("the calendar's arrow stays under the finger from month to month", async () => {
    await page.evaluate(async () => {
      const { chooseDay } = await inside.ui()
      chooseDay('日期', '2026-01-15').then(day => (seen.given = day))
    })
    // January has five weeks here, February four.
    await tapTwice(page.locator('.van-calendar__header-action').nth(2))
    await expect(page.getByText('2026年3月')).toBeVisible()
    await button(page, '确定').tap()
    // Turning the months only changes what is shown; the day chosen at the start is still the one
    // given.
    await given(page).toBe('2026-01-15')
  })
})
