/** What "去融资" does. */
import { is } from '@/checks'
import { open, relaunch } from '@/navigation'
import { say } from '@/phone/messages'
import type { FinanceLogin } from '@/shared/finance'
import { type Row } from '@/ui'

const NOT_YET = '产品正在上架中，敬请期待。。。'

export const goodsKind = (product: Row) => (is(product.IS_GENERAL_GOODS, 1) ? '通用' : product.PNTREE_NAME)
export const period = ({ MIN_PERIOD = '', USE_PERIOD = '' }: Row) => `${MIN_PERIOD}-${USE_PERIOD}天`

async function apply({ FINANCE_GOODS_CODE }: Row, login: FinanceLogin) {
  if (!(await login.known())) return
  if (!login.user.LOGIN_ID) return relaunch('/pages/index/login/login')
  if (!login.isBorrower) return say('请登录融资方账号发起融资申请！')
  open('/pages/apps/supply/financing/scfApply/add', { FINANCE_GOODS_CODE })
}

/** On the home the product's type decides: in the app, on an outside page, or not yet. */
export function goFinanceApply(product: Row, login: FinanceLogin) {
  if (is(product.TYPE, 1)) return apply(product, login)
  if (is(product.TYPE, 2)) return open('/pages/apps/supply/financing/finance/webview', { url: product.URL })
  if (is(product.TYPE, 3)) return say(NOT_YET)
}

/** The two products that the detail page doesn't let users apply for: their codes, and the message shown instead. */
const CLOSED = new Map([
  ['CD-FG2409260001', NOT_YET],
  ['CD-FG2409250003', '待跳转外部链接'],
])
export function applyFromDetail(product: Row, login: FinanceLogin) {
  const why = CLOSED.get(product.FINANCE_GOODS_CODE)
  return why ? say(why) : apply(product, login)
}
