import { checkPhone, checkPhoneWithoutCallback } from '../../checks'
import { say } from '../../phone/messages'
import { text, type Check, type Field } from '../../ui'

/** The telephone number of somebody, which may be left out. A wrong one is refused as its box is left, which empties it. */
export const telephone = (label: string, key: string, more?: Partial<Field>) =>
  text(label, key, { keys: 'tel', leave: row => (row[key] = checkPhone(row[key], say)), ...more })

/** The form may be sent without leaving the box. */
export const telephoneStands =
  (key: string): Check =>
  row =>
    row[key] && !checkPhoneWithoutCallback(row[key]) ? { message: '请输入正确的联系方式', row, key } : undefined
