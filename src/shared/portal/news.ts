/** The platform's news: its channels, and the way to an article. */
import { listOf } from '@/format'
import { open } from '@/navigation'
import { call, client } from '@/protocol/client'
import type { Row } from '@/protocol/request'

export const helper = client({
  getInformationTitle: call('com.quorin.ec.market.portal.channel.contents.list'),
  getInformationTitleDetail: call('com.quorin.ec.market.portal.channel.contents'),
  getInformationTitleDetails: call('com.quorin.ec.market.portal.channel.contents.detail'),
  getInformationTitleDetailReadCount: call('com.quorin.ec.market.portal.channel.contents.readCount', { quiet: true, mayBeEmpty: true }),
})

/** The channels of the platform's news in the server's order; nothing after a refusal. `source` is the portal that asks. */
export async function loadChannels(source?: number, failure?: (refusal: Row) => unknown): Promise<Row[] | undefined> {
  let found: Row[] | undefined
  const take = ({ data }: Row) => (found = listOf(data?.list?.[0]?.childrenList))
  await helper.getInformationTitle({ TITLE: '资讯公告', PORTAL_SOURCE: source }, take, failure)
  return found
}

export const openArticle = ({ CHANNEL_CONTENT_BILLCODE: code, CHANNEL_CONTENT_ID: id }: Row) =>
  open('/pages/apps/information/informationDetail', { code, id })
