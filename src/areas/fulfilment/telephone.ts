import { checkPhone, checkPhoneWithoutCallback } from '../../checks'
import { say } from '../../phone/messages'
import { text, type Check, type Field } from '../../ui'

const REFUSAL = '请输入正确的联系方式'
let refusedAt = 0

/** The telephone number of somebody, which may be left out. A wrong one is refused as its box is left, which empties it. */
export const telephone = (label: string, key: string, more?: Partial<Field>) =>
  text(label, key, {
    keys: 'tel',
    leave: row => {
      row[key] = checkPhone(row[key], () => {
        refusedAt = Date.now()
        say(REFUSAL)
      })
    },
    ...more,
  })

/** The box may be left by the very tap that sends the form, or not at all: then nothing goes out, neither without the number nor with a wrong one. */
export const telephoneStands =
  (key: string): Check =>
  row => {
    const isWrong = row[key] ? !checkPhoneWithoutCallback(row[key]) : Date.now() - refusedAt < 500
    return isWrong ? { message: REFUSAL, row, key } : undefined
  }
