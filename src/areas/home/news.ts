/** The platform's news: its channels, and the way to an article. */
import { open } from '@/navigation'
import type { Row } from '@/protocol/request'
import { helper } from './api'

/** The channels of the platform's news in the server's order; nothing after a refusal. `source` is the portal that asks. */
export async function loadChannels(source?: number): Promise<Row[] | undefined> {
  let found: Row[] | undefined
  await helper.getInformationTitle({ TITLE: '资讯公告', PORTAL_SOURCE: source }, ({ data }) => {
    found = data?.list?.[0]?.childrenList ?? []
  })
  return found
}

export const openArticle = ({ CHANNEL_CONTENT_BILLCODE: code, CHANNEL_CONTENT_ID: id }: Row) =>
  open('/pages/apps/information/informationDetail', { code, id })
