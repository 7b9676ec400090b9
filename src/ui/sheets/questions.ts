/** Questions to the user. Each gives a promise: the answer, or nothing when it was left. */
import { sheet } from './sheets'
import type { Choice, Choices, Field, Row } from '../screen'
import Question from './Question.vue'
import ChipSheet from './ChipSheet.vue'
import Wheel from './Wheel.vue'
import DaySheet from './DaySheet.vue'
import TimeSheet from './TimeSheet.vue'
import RegionSheet from './RegionSheet.vue'

/** Yes or no. Without a way to say no it only tells something. */
export const sure = async (text: string, { title = '', ok = '确定', no = '取消' } = {}) =>
  (await sheet<boolean>(Question, { text, title, ok, no }, 'center')) === true

/** Tells something that must be read. */
export const tell = (text: string, options?: { title?: string; ok?: string }) => sure(text, { ...options, no: '' })

/** One of many on a wheel; the empty first row clears, and answers with a choice without a name. `noBlank` leaves that row out. */
export const chooseOne = (title: string, from: Choice[] | Choices, chosen?: unknown, noBlank = false, must = false) =>
  sheet<Choice>(Wheel, { title, from, chosen, noBlank, must })

export interface ChipRules {
  /** What is marked at first, each by its code or, without one, by its name. */
  chosen?: Partial<Choice>[]
  many?: boolean
  /** A list from the server gets a search box. */
  search?: boolean
  /** Empties the field as "重置" is tapped. The sheet then stays, as in forms, or closes, as over lists. */
  reset?: () => unknown
  closeOnReset?: boolean
}

/** Choices as chips. Gives those that are marked when "完成" is tapped, which may be none. */
export const chooseChips = (title: string, from: Choice[] | Choices, rules: ChipRules = {}) =>
  sheet<Choice[]>(ChipSheet, { title, from, ...rules })

/** A day as "yyyy-MM-dd". */
export const chooseDay = (title: string, chosen?: string, days: { from?: string; to?: string } = {}) =>
  sheet<string>(DaySheet, { title, chosen, ...days })

/** A day with hours and minutes, as "yyyy-MM-dd hh:mm"; with `seconds`, ":ss" follows. */
export const chooseTime = (title: string, chosen?: string, options: { from?: string; to?: string; seconds?: boolean } = {}) =>
  sheet<string>(TimeSheet, { title, chosen, ...options })

/** Province, city and district, each with AREA_NAME and AREA_CODE; or fewer levels, or those of another tree. */
export const chooseRegion = (title: string, chosen?: string, options: Pick<Field, 'regions' | 'depth'> = {}) =>
  sheet<Row[]>(RegionSheet, { title, chosen, ...options })
