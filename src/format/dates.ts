/** Dates and times. The server writes them as "yyyy-MM-dd hh:mm:ss", in local time and with hours from 0 to 23. */
import dayjs from 'dayjs'
import { isEmpty, isNull } from '@/checks'
import type { Row } from './row'

/** Takes a server date string, a Date or milliseconds. Text that is not a date ("长期") is returned unchanged. */
export function dateFormat(value: any, pattern = 'yyyy-MM-dd') {
  if (isNull(value)) return ''
  const date = dayjs(value)
  return date.isValid() ? date.format(pattern.replace(/[ydh]/g, letter => letter.toUpperCase())) : String(value)
}

export const day = (value: unknown) => dateFormat(value)
export const minute = (value: unknown) => dateFormat(value, 'yyyy-MM-dd hh:mm')
export const moment = (value: unknown) => dateFormat(value, 'yyyy-MM-dd hh:mm:ss')

const modes = { 1: 'yyyy-MM-dd', 2: 'yyyy年MM月dd日' }
/** The date-time that a record is sent with; mode 1 gives the day, mode 2 the day as contracts write it. */
export const formatDate = (value: unknown, mode?: keyof typeof modes) => (mode ? dateFormat(value, modes[mode]) : moment(value))
/** Aliases that forms use to fill their records. Note that `formatDateTime` returns the date without a time. */
export { day as formatDateTime, minute as formatDateMinute }

/** In milliseconds. */
export const DAY = 86_400_000
export const timeToTimestamp = (text: string) => dayjs(text).valueOf()

export const dateRange = (row: Row | undefined, start: string, end: string, separator = ' - ', pattern?: string) =>
  [row?.[start], row?.[end]]
    .map(date => dateFormat(date, pattern))
    .filter(Boolean)
    .join(separator)

const DATE = /(\d{4})-(\d{1,2})-(\d{1,2})/
/** The first date in a text, and its parts, with the digits as written. */
export const formatTimeYMD = (text: unknown) => DATE.exec(String(text))?.[0] ?? ''
export const formatTimeY = (text: unknown) => DATE.exec(String(text))?.[1] ?? ''
export const formatTimeM = (text: unknown) => DATE.exec(String(text))?.[2] ?? ''
export const formatTimeD = (text: unknown) => DATE.exec(String(text))?.[3] ?? ''
export const formatTimeYMDHMS = (text: unknown) => /\d{4}-\d{1,2}-\d{1,2} \d{1,2}:\d{1,2}:\d{1,2}/.exec(String(text))?.[0] ?? ''
export const validateDate = (text: string) => (text ? formatTimeYMD(text) : '-')

export function getDateWeek(value: any) {
  const date = dayjs(value || null)
  return date.isValid() ? '星期' + '日一二三四五六'[date.day()] : ''
}

const twoDigits = (part: number) => String(Math.floor(part)).padStart(2, '0')

/** Two-digit days, hours, minutes and seconds for a countdown; all zeros once it has run out. */
export function countDownTime(seconds: number) {
  const left = Math.max(0, seconds || 0)
  return { d: twoDigits(left / 86400), h: twoDigits((left / 3600) % 24), m: twoDigits((left / 60) % 60), s: twoDigits(left % 60) }
}

export function countdown(end: number, now: number) {
  const clock = countDownTime((end - now) / 1000)
  return { ...clock, d: String(Number(clock.d)) }
}

/** The days that a fee applies to: "1-7天(含7天)", "8天以上". */
export function daySpan(from: unknown, to: unknown) {
  if (isEmpty(to)) return isEmpty(from) ? '' : `${from}天以上`
  return `${isEmpty(from) ? '' : `${from}-`}${to}天(含${to}天)`
}
