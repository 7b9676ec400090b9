/** Questions to the user. Each gives a promise: the answer, or nothing when it was left. */
import { defineAsyncComponent } from 'vue'
import { sheet } from './sheets'
import type { Choice, Choices, Row } from '../screen'

const Question = defineAsyncComponent(() => import('./Question.vue'))
const Wheel = defineAsyncComponent(() => import('./Wheel.vue'))
const DaySheet = defineAsyncComponent(() => import('./DaySheet.vue'))
const TimeSheet = defineAsyncComponent(() => import('./TimeSheet.vue'))
const RegionSheet = defineAsyncComponent(() => import('./RegionSheet.vue'))
const RemarkSheet = defineAsyncComponent(() => import('./RemarkSheet.vue'))

/** Yes or no. Without a way to say no it only tells something. */
export const sure = async (text: string, { title = '', ok = '确定', no = '取消' } = {}) =>
  (await sheet<boolean>(Question, { text, title, ok, no }, 'center')) === true

/** Tells something that must be read. */
export const tell = (text: string, more?: { title?: string; ok?: string }) => sure(text, { ...more, no: '' })

/** One of many on a wheel; the empty first row clears, and answers with a choice without a name. `must` leaves that row out. */
export const chooseOne = (title: string, from: Choice[] | Choices, chosen?: unknown, must = false) =>
  sheet<Choice>(Wheel, { title, from, chosen, must })

/** A day as "yyyy-MM-dd". */
export const chooseDay = (title: string, chosen?: string, days: { from?: string; to?: string } = {}) =>
  sheet<string>(DaySheet, { title, chosen, ...days })

/** A day with hours and minutes, as "yyyy-MM-dd hh:mm". */
export const chooseTime = (title: string, chosen?: string, days: { from?: string; to?: string } = {}) =>
  sheet<string>(TimeSheet, { title, chosen, ...days })

/** Province, city and district, each with AREA_NAME and AREA_CODE. */
export const chooseRegion = (title: string, chosen?: string) => sheet<Row[]>(RegionSheet, { title, chosen })

/** A remark; `must` is said while there is none, and `ask` is asked before it is given. */
export const askRemark = (title: string, more: { hint?: string; must?: string; max?: number; text?: string; ask?: string } = {}) =>
  sheet<string>(RemarkSheet, { title, ...more })
