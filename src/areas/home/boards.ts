/** The boards that can be searched, and the page of each. */
import { open } from '@/navigation'
import type { Choice } from '@/protocol/lists'

export const newsBoards: Choice[] = [
  { name: '大宗快报', code: 'kuaibao' },
  { name: '新闻资讯', code: 'xinwen' },
  { name: '平台公告', code: 'gonggao' },
]
export const boards: Choice[] = [{ name: '大宗交易', code: 'jiaoyi' }, ...newsBoards]

export const find = (board: unknown, search: string) =>
  board === 'jiaoyi'
    ? open('/pages/apps/buyer/salesHall/salesHallList', { search })
    : open('/pages/apps/information/informationList', { search, type: board })
