/*
 * Checks how rows of the port list become transit ports for a register and for the portal.
 */
import { expect, test } from 'vitest'
import { portalTransitPorts, transitPort } from './transitPorts'

const ports = [
  { code: 1, name: '澄州港', AREA_JURISDICTION: '曹妃甸区', PR_AREA_STREET: '港前街道' },
  { code: 2, name: '临江港' },
]

test("a register's row keeps nothing of the port that was chosen before", () => {
  // The second port has no county, so only its explicit blanks can overwrite the first one's.
  const row = Object.assign(transitPort(ports[0]), transitPort(ports[1]))
  expect(row).toMatchObject({ PORT_CODE: 2, PORT_NAME: '临江港', PORT_COUNTY: '', PORT_TOWN: '' })
})

test('the portal sends known ports alone, in the order of their codes and without a town', () => {
  // Text '2' matches the numeric code 2; '9' is dropped.
  expect(portalTransitPorts(['2', '9', '1'], ports)).toEqual([
    { PORT_CODE: 2, PORT_NAME: '临江港' },
    { PORT_CODE: 1, PORT_NAME: '澄州港', PORT_COUNTY: '曹妃甸区' },
  ])
})
