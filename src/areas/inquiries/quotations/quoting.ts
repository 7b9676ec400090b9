/** The way into the quotation form. */
import { open } from '@/navigation'
import { say } from '@/phone/messages'
import { seller } from '@/protocol/trade'
import { requireUser } from '@/session'
import { refusals, roles } from '@/session/roles'
import { onCodeZero, type Row } from '@/ui'

/** Where a quotation began, and where the form leads back to. */
export const origins = {
  hall: '/pages/apps/buyer/salesHall/inqueryList',
  seller: '/pages/apps/sellerInquiry/sellerInquiryList',
  sellerEdite: '/pages/apps/sellerInquiry/sellerMyInquiry',
} as const
export type Origin = keyof typeof origins

/** Only suppliers quote. From their own lists the server is asked first whether it still takes quotations. */
export async function quote({ PRICE_INQUIRY_BILLCODE, DATA_PROMOTER_DATE, PR_DEN_DATE }: Row, retype?: Exclude<Origin, 'hall'>) {
  if (!(await requireUser())) return
  if (!roles().includes('GYS')) return say(refusals.GYS)
  const enter = () => open('/pages/apps/buyer/salesHall/inqueryDetail', { code: PRICE_INQUIRY_BILLCODE, retype })
  if (!retype) return enter()
  await seller.getInquiryPageCheckPrice({ DATA_PROMOTER_DATE, PR_DEN_DATE, PRICE_INQUIRY_BILLCODE }, onCodeZero(enter))
}
