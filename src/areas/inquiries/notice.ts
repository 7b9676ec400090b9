/** The documents of an inquiry: what is asked for, and who won. */
import { open } from '@/navigation'
import { device } from '@/phone/device'
import { openNoticeFile } from '@/phone/files'
import { say } from '@/phone/messages'
import { goods } from '@/protocol/goods'
import { onCodeZero, type Row } from '@/ui'

const paths = { notice: 'INQUIRY_NOTICE_PATHURL', wind: 'INQUIRY_RESULT_PATHURL' }
export type Notice = keyof typeof paths

/** The notice's path in an answer; it is empty when there is none. */
export function pathIn({ data }: Row, type: Notice): string {
  const path = data?.[paths[type]] || ''
  if (!path) say('公告不存在')
  return path
}

/** Asked for at each opening, since a notice may be replaced. iPhones show it on a page of its own. */
export async function openNotice({ PRICE_INQUIRY_BILLCODE: code }: Row, type: Notice) {
  if ((await device()).platform === 'ios') return open('/pages/apps/buyer/salesHall/inqueriyNoticeDetail', { code, type })
  await goods.inquieryNoticeDetail(
    { PRICE_INQUIRY_BILLCODE: code },
    onCodeZero(answer => {
      const path = pathIn(answer, type)
      return path && openNoticeFile(path)
    }),
  )
}
