/** Dialogs and pickers. Each returns a promise of the user's answer; a cancelled picker resolves with undefined. */
import { isLate } from '@/navigation/origin'
import { say } from '@/phone/messages'
import { sheet } from './sheets'
import type { Choice, Choices, Field, Row } from '../screen'
import Question from './Question.vue'
import ChipSheet from './ChipSheet.vue'
import Wheel from './Wheel.vue'
import DaySheet from './DaySheet.vue'
import TimeSheet from './TimeSheet.vue'
import RegionSheet from './RegionSheet.vue'

/** A confirmation dialog. With an empty `no` it has no cancel button. "是否取消订单？" can't be declined by "取消". */
export const sure = async (text: string, { title = '', ok = '确定', no = text.includes('取消') ? '返回' : '取消' } = {}) =>
  (await sheet<boolean>(Question, { text, title, ok, no }, 'center')) === true

/** Tells something that must be read. Whoever has left the page that it comes from gets a short message instead. */
export async function tell(text: string, options?: { title?: string; ok?: string }) {
  if (!isLate()) return sure(text, { ...options, no: '' })
  say(text)
  return false
}

/**
 * A single choice on a wheel, which opens on the present one; if that stays, nothing is returned. The empty first row clears the value:
 * it returns a choice with an empty name. `noBlank` omits that row.
 */
export const chooseOne = (title: string, from: Choice[] | Choices, chosen?: Partial<Choice>, noBlank = false, must = false) =>
  sheet<Choice>(Wheel, { title, from, chosen, noBlank, must })

export interface ChipRules {
  /** The initial selection, matched by code or, without a code, by name. */
  chosen?: Partial<Choice>[]
  many?: boolean
  /** A list from the server gets a search box. */
  search?: boolean
  /** Clears the field when "重置" is tapped. The sheet then stays open (forms) or, with `closeOnReset`, closes (lists). */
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
