/** Tells the open pages when something has changed on the server, so that what they show may be out of date. */
import { shallowRef } from 'vue'
import type { Page } from '@/navigation'

/** Whether the latest change concerns a page. */
export const change = shallowRef<(page: Page) => boolean>(() => false)

/** After a save every other page is out of date, and the page that saved looks after itself; when refused, it knew too little. */
export const changed = (by?: Page, refused = false) => void (change.value = page => page !== by || refused)

/** The page that saved was left before it could look after itself. */
export const changedBehind = (left?: Page) => void (change.value = page => page === left)
