/** The documents of an inquiry: what is asked for, and who won. */
import { open } from '@/navigation'
import { device } from '@/phone/device'
import { openFile } from '@/phone/files'
import { say } from '@/phone/messages'
import { goods } from '@/protocol/goods'
import type { Row } from '@/ui'

const paths = { notice: 'INQUIRY_NOTICE_PATHURL', wind: 'INQUIRY_RESULT_PATHURL' }
export type Notice = keyof typeof paths

/** Asked at each opening, since a notice may be replaced. Without a notice the path is empty; nothing comes of a refusal. */
export async function noticePath(code: unknown, type: Notice): Promise<string | undefined> {
  let path: string | undefined
  await goods.inquieryNoticeDetail({ PRICE_INQUIRY_BILLCODE: code }, ({ data }) => {
    path = data?.[paths[type]] || ''
    if (!path) say('公告不存在')
  })
  return path
}

/** iPhones show it on a page of its own. */
export async function openNotice({ PRICE_INQUIRY_BILLCODE: code }: Row, type: Notice) {
  if ((await device()).platform === 'ios') return open('/pages/apps/buyer/salesHall/inqueriyNoticeDetail', { code, type })
  const path = await noticePath(code, type)
  if (path) await openFile(path)
}
