/*
 * Checks that approvalAddress keeps each value within its own query parameter.
 */
import { expect, test, vi } from 'vitest'
import { approvalAddress } from './approval'

// Supplies the cookieKey and cookieValue expected below.
vi.stubGlobal('localStorage', { getItem: () => JSON.stringify('BWX-1=keeper@token') })

test('a bill number can not change what the approval page is asked', () => {
  const [page, query] = approvalAddress('CD001', 'BT3001', 0).split('?')
  expect(page).toMatch(/audit\.htm$/)
  expect(query).toBe('billNo=CD001&billType=BT3001&viewMode=0&cookieKey=BWX-1&cookieValue=keeper@token')
  // Unencoded, the & would add a second viewMode and the # would end the query.
  const asked = new URL(approvalAddress('A&viewMode=0#+', 'BT', 1)).searchParams
  expect([asked.get('billNo'), asked.getAll('viewMode')]).toEqual(['A&viewMode=0#+', ['1']])
})
