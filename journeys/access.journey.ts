/** The shared widgets for those who use a screen reader, keys, a narrow phone or large text. */
import type { Locator } from '@playwright/test'
import { expect, test } from './app'

test('what is operated has a name, and what scrolls takes focus', async ({ open }) => {
  const page = await open('buyer', '/pages/apps/portOperations/portIndex?from=start')
  await expect(page.locator('.banner-strip:visible')).toHaveAttribute('tabindex', '0')
  await page.getByText('在线下单').first().tap()
  await page.getByRole('button', { name: '增加' }).tap()
  await expect(page.getByRole('spinbutton', { name: '货物数量' })).toHaveValue('2')
  await expect(page.getByRole('button', { name: /￥/, pressed: true })).toHaveCount(1)
  // The pattern matches an empty accessible name, so a single unlabelled checkbox on the page
  // fails here.
  await expect(page.getByRole('checkbox', { name: /^$/ })).toHaveCount(0)

  const visitor = await open(undefined, '/pages/index/login/login')
  await expect(visitor.getByRole('tab', { name: '账号登录' })).not.toHaveAttribute('aria-controls')
})

/** An element's text, split into lines as it is rendered. */
const linesOf = (place: Locator) =>
  place.evaluate(element => {
    // Keyed by each character's top edge in whole pixels. A Map keeps insertion order, so lines
    // come out in document order, and pieces from several text nodes on one line are joined.
    const lines = new Map<number, string>()
    const [texts, letter] = [document.createTreeWalker(element, NodeFilter.SHOW_TEXT), document.createRange()]
    for (let text; (text = texts.nextNode());)
      for (let at = 0; at < text.textContent!.length; at++) {
        letter.setStart(text, at)
        letter.setEnd(text, at + 1)
        const top = Math.round(letter.getBoundingClientRect().top)
        // White space is skipped, since a collapsed space has no place of its own and could add a
        // false line. The returned lines therefore contain no spaces.
        if (String(letter).trim()) lines.set(top, (lines.get(top) ?? '') + letter)
      }
    return [...lines.values()]
  })

test('on a narrow phone no line ends inside a date or a word of a step', async ({ open }) => {
  /** Opens the page behind a button of a borrower's list, 320 px wide and at this text zoom. */
  async function narrow(list: string, button: string, zoom: string) {
    const page = await open('borrower', `/pages/apps/supply/financing/${list}/index?from=start`)
    await page.getByRole('button', { name: button, exact: true }).first().tap()
    await page.setViewportSize({ width: 320, height: 700 })
    await page.evaluate(zoom => document.documentElement.style.setProperty('--zoom', zoom), zoom)
    return page
  }

  const registration = await narrow('repaymentregistration', '查看详情', '1.3')
  // At this width the step has to wrap, and the one break allowed is between the two words, not
  // within either.
  expect((await linesOf(registration.getByRole('listitem').filter({ hasText: '监管方审核' }))).slice(-2)).toEqual(['监管方', '审核'])

  const application = await narrow('receiptApply', '编辑', '1.3')
  expect(await linesOf(application.getByRole('group', { name: '仓单有效期' }).getByRole('button', { name: /\d/ }).first())).toHaveLength(1)

  const agreement = await narrow('contract/repurchase', '确认', '1')
  const periods = agreement.getByRole('main').filter({ hasText: '电子仓单质押合同' }).getByRole('definition').filter({ hasText: ' 至 ' })
  // Joining with a line break lets the pattern see where the text wraps. A break beside 至 passes
  // as `\s?`, while one inside a date fails, because the ten characters there may be digits and
  // hyphens only.
  expect((await linesOf(periods.last())).join('\n')).toMatch(/^[\d-]{10}\s?至\s?[\d-]{10}$/)
})
