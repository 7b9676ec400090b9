/*
 * Checks how a delivery's number and the side give the filing key: the side survives just for
 * "ZFTD", and an unknown number gets an empty type.
 */
import { expect, test } from 'vitest'
import { filedAs } from './papers'

test.each([
  ['CGFH2605ZFTD1', 1, 'BT1140', ''],
  ['ZFTD26050001', 0, 'BT1148', 0],
  ['ZFTD26050001', 1, 'BT1148', 1],
  ['XHTD26050001', 1, 'BT1147', ''],
  ['FH26050001', 1, '', ''],
] as const)('the papers of %s for side %i are of kind "%s" and side "%s"', (BILL_NO, side, BILL_TYPE_CODE, ISTYPE) =>
  expect(filedAs(BILL_NO, side)).toEqual({ BILL_NO, BILL_TYPE_CODE, ISTYPE }),
)
