import { expect, test } from 'vitest'
import type { Row } from '@/ui'
import { feeName, halfwayPort } from './fields'

// A key that is left out of a save keeps its stored value on the server.
test.each([
  ['port', halfwayPort[0]!, { PORT_ADDR1: '临江路 1 号' }, { PORT_ADDR1: '' }],
  ['fee', feeName(Object.assign), { FEECLASS_NAME: '运费', GOODS_TAXRATE: 0.09 }, { FEECLASS_NAME: '', GOODS_TAXRATE: '' }],
])('what came with a %s is sent empty once the blank row is chosen', (_, field, stored: Row, sent) => {
  field.then!(stored, { name: '', code: '' })
  expect(JSON.parse(JSON.stringify(stored))).toEqual(sent)
})
