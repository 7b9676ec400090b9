/** Where the goods of a waybill travel: maps of the platform's own server, found by ship or by lorry. */
import dayjs from 'dayjs'
import { config } from '@/config'
import { formatTimeYMD } from '@/format'
import { open } from '@/navigation'
import { say } from '@/phone/messages'
import { sessionText } from '@/session/text'
import type { Row } from '@/ui/screen'

/** Ships can always be tracked, lorries once they have left. Order details and logistics orders use different transport fields. */
export function openTrack(waybill: Row) {
  const { DD_TYPE_TRANSPORT_NAME, DD_TYPE_TRANSPORT, WAYBILL_STATE } = waybill
  if ([DD_TYPE_TRANSPORT_NAME, DD_TYPE_TRANSPORT].includes('水路')) return open('/pages/apps/buyer/order/shipLogistic', { data: waybill })
  if (Number(WAYBILL_STATE) > 3) return open('/pages/apps/buyer/order/quoriMap', { info: waybill })
  say('暂无轨迹信息')
}

/** The ship map's address. It searches by the ship's MMSI and the dates of its voyage, joined by "=". */
export function shipTrack({ DATAS_SHIPMMSINUM, CONSIGN_ADATE, UNLOAD_ADATE }: Row) {
  const days = CONSIGN_ADATE ? [CONSIGN_ADATE, UNLOAD_ADATE].filter(Boolean).map(formatTimeYMD) : []
  const search = [DATAS_SHIPMMSINUM ?? '', ...days].map(encodeURIComponent).join('=')
  return `${config.ROOT_PATH}shipxy/index.html?search=${search}`
}

const PLATES: Record<string, number> = { 蓝色: 1, 黄色: 2, 黄绿色: 3 }

/**
 * The lorry map's address, by plate, for two days from departure. The map calls the server as the user, so the address carries the
 * session: it goes into a phone's web view or a sandboxed frame, and nowhere else.
 */
export function truckTrack({ WAYBILL_BILLCODE, DATAS_CARNUM, CARNUM_COLOR, CONSIGN_ADATE }: Row) {
  const lorry = {
    id: WAYBILL_BILLCODE,
    CAR_NUMBER: DATAS_CARNUM,
    CAR_PLATE_COLOR: PLATES[CARNUM_COLOR] ?? '',
    START_TIME: CONSIGN_ADATE,
    END_TIME: twoDaysAfter(CONSIGN_ADATE),
  }
  const search = [{ url: config.ROOT_PATH.replace(/\/$/, '') }, { data: JSON.stringify(lorry) }, sessionText()]
  return `${config.ROOT_PATH}shipxy/quoridmap.html?search=${encodeURIComponent(JSON.stringify(search))}`
}

/** The map expects the end time in UTC, but the start time in local time. */
function twoDaysAfter(moment: unknown) {
  const end = dayjs(String(moment)).add(48, 'hour')
  return end.isValid() ? end.toISOString().slice(0, 19).replace('T', ' ') : undefined
}
