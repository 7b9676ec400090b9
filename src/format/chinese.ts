/** Numbers in Chinese characters. */
import { isEmpty } from '@/checks'

const DIGITS = '零一二三四五六七八九'
const UNITS = ['', ...'十百千万十百千亿十百千万十百千亿']

/** Whole numbers of up to 17 digits: 10010 is 一万零一十. */
export function coverChineseNumber(value: number | string) {
  const digits = String(value)
  if (!/^\d{1,17}$/.test(digits)) return ''
  return [...digits]
    .map((digit, at) => DIGITS[Number(digit)]! + UNITS[digits.length - 1 - at])
    .join('')
    .replace(/零[千百十]/g, '零')
    .replace(/十零/g, '十')
    .replace(/零+/g, '零')
    .replace(/零([亿万])/g, '$1')
    .replace(/亿万/g, '亿')
    .replace(/零+$/, '')
    .replace(/^一十/, '十')
}

const MONTHS = ['零', '壹', '贰', '叁', '肆', '伍', '陆', '柒', '捌', '玖', '拾', '拾壹', '拾贰']

/** 0 to 12 in financial numerals, for dates on bills. Any mode but 1 adds a prefix against tampering: 零壹, 壹拾. */
export function turnCapital(value: number | string, mode = 1) {
  const words = isEmpty(value) ? '' : (MONTHS[Number(value)] ?? '')
  if (mode === 1 || !words || words === '零') return words
  return (words.startsWith('拾') ? '壹' : '零') + words
}
