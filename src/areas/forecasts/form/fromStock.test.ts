import { expect, test, vi } from 'vitest'
import { choose } from '@/navigation'
import type { Row } from '@/ui'
import { chooseStock } from './fromStock'

vi.mock('@/navigation', async importOriginal => ({ ...(await importOriginal<object>()), choose: vi.fn() }))

const line = (port: number) => ({ GOODS_CODEBILL: `KC${port}`, WAREHOUSE_CODE: `P${port}`, GOODS_ORG: `O${port}`, GOODS_DEPT: `D${port}` })

test('organisation and department are those of the goods, also when all of them were replaced by others', async () => {
  const form: Row = { detailList: [] }
  async function take(port: number) {
    vi.mocked(choose).mockResolvedValueOnce([line(port)])
    form.detailList = [...form.detailList, ...(await chooseStock(form, () => ({})))!]
    return [form.ORG_CODE, form.DEPT_CODE]
  }
  expect(await take(1)).toEqual(['O1', 'D1'])
  expect(await take(2)).toEqual(['O1', 'D1'])
  form.detailList = []
  expect(await take(3)).toEqual(['O3', 'D3'])
})
