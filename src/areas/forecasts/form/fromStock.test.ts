/*
 * Tests how stock lines become goods rows, and what the form remembers about them. The chooser is
 * replaced by prepared answers, while the dispersal layout, `useRows` and `useStockAmounts` are
 * the real ones.
 */
import { expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import { choose } from '@/navigation'
import { useRows, type Row } from '@/ui'
import { dispersal } from './dispersal'
import { useStockAmounts } from './fromStock'
import type { RowTab } from './rules'

// Only `choose` is replaced. The rest of the module stays real for whatever else imports it.
vi.mock('@/navigation', async importOriginal => ({ ...(await importOriginal<object>()), choose: vi.fn() }))

const line = (port: number) => ({
  ...{ GOODS_CODEBILL: `KC${port}`, WAREHOUSE_CODE: `P${port}`, GOODS_ORG: `O${port}`, GOODS_DEPT: `D${port}` },
  ...{ COMPANY_CODE: `C${port}`, COMPANY_NAME: `货主${port}` },
})

test('organisation, department and owner are those of the goods, also when all of them were replaced by others', async () => {
  const form: Row = { detailList: [] }
  const { chooseStock } = dispersal.layout({ form, isNew: true })
  // `chooseStock` doesn't add the rows itself, so this does. The next call depends on it, because
  // it looks at the goods already held.
  async function take(port: number) {
    vi.mocked(choose).mockResolvedValueOnce([line(port)])
    form.detailList = [...form.detailList, ...(await chooseStock!())!]
    return [form.ORG_CODE, form.DEPT_CODE, form.COMPANY_CODE, form.COMPANY_NAME]
  }
  expect(await take(1)).toEqual(['O1', 'D1', 'C1', '货主1'])
  expect(await take(2)).toEqual(['O1', 'D1', 'C1', '货主1'])
  // With no goods left, the next choice replaces organisation, department and owner, although all
  // of them are still filled in.
  form.detailList = []
  expect(await take(3)).toEqual(['O3', 'D3', 'C3', '货主3'])
})

test('a copy of saved goods of a dispersal is sent as added, beside the saved ones', () => {
  const form: Row = { detailList: [{ OFORECAST_DETAIL_ID: 'SG1-1', OFORECAST_BILLCODE: 'SG1', GOODS_CODEBILL: 'KC1' }] }
  const [{ copy }] = dispersal.layout({ form, isNew: false }).tabs as [RowTab]
  useRows(form, 'detailList', { copy: { with: copy } }).rowActions[0]!.run(form.detailList[0])
  // The trip through JSON drops the keys that the copy set to undefined, leaving what would really
  // be sent.
  const sent = JSON.parse(JSON.stringify(dispersal.shape!(form, { type: 'edite', deleted: {} })))
  expect(sent.detailList).toEqual([form.detailList[0], { GOODS_CODEBILL: 'KC1', _OPT_TYPE_: '1' }])
})

test('whoever changes only the weight of goods from the stock is asked about their number, in a copy too', () => {
  const coal = { GOODS_CODEBILL: 'KC1', GOODS_NUM: 612, GOODS_WEIGHT: 14_688, PARTSNAME_NUMUNIT: '件' }
  // Rows read from a reactive form are proxies, so this also proves that amounts noted for the raw
  // rows are found again.
  const form: Row = reactive({ detailList: [] })
  const { note, halfChanges } = useStockAmounts(form)
  const { append, rowActions } = useRows(form, 'detailList', { copy: {}, then: note })
  // The second row has no stock number, so its amounts are not noted and its new weight below
  // raises no question.
  append([{ ...coal }, { ...coal, GOODS_CODEBILL: undefined }])
  rowActions[0]!.run(form.detailList[0])
  expect(halfChanges()).toBe('')

  for (const row of form.detailList.slice(1)) row.GOODS_WEIGHT = '100'
  expect(halfChanges()).toBe('第【3】行物资只修改了重量，数量仍为612件。\n')
  // Once the number differs from the noted 612 as well, the change is no longer a half one.
  form.detailList[2].GOODS_NUM = '4'
  expect(halfChanges()).toBe('')
  expect(Object.keys(form.detailList[0])).toEqual(Object.keys(coal))
})
