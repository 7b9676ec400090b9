/*
 * Runs readLink over a table of links and compares each result with the exact object expected, so
 * a change to its splitting, decoding or key filtering shows up as a failed row.
 */
import { expect, test } from 'vitest'
import { readLink } from './link'

const address = 'https://port.example/m?code=P01&name=%E6%BE%84%E5%B7%9E%E6%B8%AF&tokenId=t-1&userId=u1'
const whole = { code: 'P01', name: '澄州港', tokenId: 't-1', userId: 'u1' }

// The first two rows must agree: readLink decodes the input as a whole only when it holds no
// question mark.
test.each([
  ['as the page gets it', address, whole],
  ['still encoded', encodeURIComponent(address), whole],
  ['without a query', 'https://port.example/m', {}],
  ['with keys of its own', 'x?code=P01&DATAS_BALCORP=rival&__proto__=1', { code: 'P01' }],
  ['up to a second question mark and a second equals sign', 'x?code=P01=2&name=a?userId=u1', { code: 'P01', name: 'a' }],
  ['with reserved signs in a value', 'x?name=a%26b%20c', { name: 'a%26b c' }],
  ['with empty values', 'x?code=&tokenId&userId=u1', { userId: 'u1' }],
  ['with a broken value', 'x?code=P01&name=%E6%BE', {}],
  ['broken as a whole', 'x%3Fcode%3', {}],
])('a link %s', (_, q, link) => expect(readLink(q)).toEqual(link))
