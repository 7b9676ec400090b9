// @vitest-environment jsdom
import { expect, test } from 'vitest'
import type { Field } from '@/ui'
import { lists } from './deliveryLists'

test.each(Object.values(lists))('a part of whatever is typed finds deliveries, case %#', ({ query, search, filters }) => {
  const typed = (filters as Field[]).filter(({ kind }) => kind === 'text').map(({ value }) => value)
  const marked = Object.keys(query())
  // A text filter whose key isn't passed to `like()` in the same list's `query` fails here;
  // `arrayContaining` lets the query hold further keys.
  expect(marked).toEqual(expect.arrayContaining([search[0]!, ...typed].map(key => `_${key}_IS_LIKE_`)))
})
