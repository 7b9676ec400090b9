import { expect, test, vi } from 'vitest'
import { choose } from '@/navigation'
import type { Row } from '@/ui'
import { dispersal } from './dispersal'

vi.mock('@/navigation', async importOriginal => ({ ...(await importOriginal<object>()), choose: vi.fn() }))

const line = (port: number) => ({
  ...{ GOODS_CODEBILL: `KC${port}`, WAREHOUSE_CODE: `P${port}`, GOODS_ORG: `O${port}`, GOODS_DEPT: `D${port}` },
  ...{ COMPANY_CODE: `C${port}`, COMPANY_NAME: `货主${port}` },
})

test('organisation, department and owner are those of the goods, also when all of them were replaced by others', async () => {
  const form: Row = { detailList: [] }
  const { chooseStock } = dispersal.layout({ form, isNew: true })
  async function take(port: number) {
    vi.mocked(choose).mockResolvedValueOnce([line(port)])
    form.detailList = [...form.detailList, ...(await chooseStock!())!]
    return [form.ORG_CODE, form.DEPT_CODE, form.COMPANY_CODE, form.COMPANY_NAME]
  }
  expect(await take(1)).toEqual(['O1', 'D1', 'C1', '货主1'])
  expect(await take(2)).toEqual(['O1', 'D1', 'C1', '货主1'])
  form.detailList = []
  expect(await take(3)).toEqual(['O3', 'D3', 'C3', '货主3'])
})
