/** Pages that the app shows in a web view, and the desk for whoever runs this server. */
import { masterCode, messages } from './codes'
import { plain } from './drawings'
import { account, company, nobody, password } from './people'
import { track } from './pictures'
import { kinds, Refusal, wholly, type Row } from './records'
import { sessionOf } from './sessions'
import { ticketOf } from './signing'

/** A template tag that escapes its values; an array is inserted as is, as markup generated here. */
const markup = (parts: TemplateStringsArray, ...values: unknown[]) =>
  parts.reduce(
    (text, part, i) => text + (Array.isArray(values[i - 1]) ? (values[i - 1] as string[]).join('') : plain(values[i - 1])) + part,
  )

const style = `
body { margin: 0 auto; max-width: 860px; padding: 20px; font: 16px/1.6 sans-serif; color: #333 }
h1 { font-size: 20px } h2 { font-size: 17px; margin-top: 28px }
svg { width: 100%; max-width: 480px; border-radius: 10px }
td, th { padding: 4px 16px 4px 0; text-align: left }
button { padding: 8px 24px; border: 0; border-radius: 6px; background: #006cd3; color: #fff; font: inherit }
input, select { box-sizing: border-box; max-width: 100%; padding: 7px; font: inherit }`

/**
 * `title` is escaped, but `body` goes in as is, because it is wrapped in an array. Callers must
 * therefore build `body` with `markup`; raw values in it would reach the browser unescaped.
 */
const page = (title: string, body: string, status = 200) =>
  new Response(
    markup`<!doctype html><html lang="zh"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${title}</title><style>${[style]}</style><h1>${title}</h1>${[body]}`,
    { status, headers: { 'content-type': 'text/html; charset=utf-8' } },
  )

/** Placeholders for external pages; each shows that the app opened the right URL. */
const outside: Record<string, string> = {
  'client/qvpaas/login/index.htm': '调度中台',
  'client/service.html': '隐私声明',
  'client/bank/product.html': '临江商业银行 · 港易贷',
  'client/chatse/public/index.html': '澜问宝',
  'client/video/jessibuca/player.html': '仓库监控',
}

/**
 * Handlers return their response synchronously, as `wholly` needs. `form` must be an object even
 * when nothing was posted, since fields are read from it unchecked.
 */
type Page = (url: URL, form: Row) => Response

const signPage: Page = (url, form) => {
  const ticket = ticketOf(url)
  if (!ticket) return page('电子签章', markup`<p>签章链接无效</p>`, 404)
  // Once signed, a ticket stays signed: reloading the page sends no `sign`, and `||=` then keeps
  // the earlier true.
  ticket.signed ||= Boolean(form.sign)
  const body = ticket.signed
    ? markup`<p>签章完成，请返回继续操作。</p>`
    : markup`<p>文件：${ticket.bill}</p>
        <form method="post"><button name="sign" value="1">确认签章</button></form>`
  return page('电子签章', body)
}

/** The approver passes or rejects what waits for approval: the steps "pass" and "reject" of the bill's kind. */
const auditPage: Page = (url, form) => {
  const ask = Object.fromEntries(url.searchParams)
  // The session arrives in the query as a name and a value, joined here into the "name=value" text
  // that `sessionOf` takes.
  const { me } = sessionOf(`${ask.cookieKey}=${ask.cookieValue}`)
  if (!me.id) return page('审批', markup`<p>登录已失效，请重新登录</p>`, 401)
  // Matching the type is not enough, as the bill must also exist in that kind. `BILLCODE` works
  // for each kind, because `find` compares it with the kind's own key field.
  const kind = kinds.find(kind => kind.is.type === ask.billType && kind.find({ BILLCODE: ask.billNo }))
  if (!kind) return page('审批', markup`<p>单据不存在</p>`, 404)
  try {
    // The bill must be fetched inside the callback: `one` goes through `rows`, which takes the
    // snapshot before `do` changes anything. A bill fetched earlier could be changed without a
    // snapshot, and a refusal would not undo that.
    if (form.does === 'pass' || form.does === 'reject')
      wholly(() => kind.do(form.does, kind.one({ BILLCODE: ask.billNo }, me), me, { AUDIT_REMARK: form.remark }))
    // Read after the step, so that the page shows the state it led to. `read` may refuse too, so
    // it belongs inside the `try`.
    const bill = kind.show(kind.read({ BILLCODE: ask.billNo }, me), me)
    const choice = markup`<form method="post">
      <p><input name="remark" placeholder="审批意见" /></p>
      <button name="does" value="pass">通过</button> <button name="does" value="reject">驳回</button>
    </form>`
    const body = markup`<p>${kind.name} ${ask.billNo}</p>
      <p>当前状态：${bill[kind.state + '_STR']}</p>`
    // After a post, the notice replaces the buttons. Before it, they appear only with viewMode=0;
    // otherwise the page shows just the state.
    return page('审批', body + (form.does ? markup`<p>已提交审批结果</p>` : ask.viewMode === '0' ? choice : ''))
  } catch (refusal) {
    // A refusal is a normal answer, shown with status 200; other errors are passed on to the
    // caller.
    if (!(refusal instanceof Refusal)) throw refusal
    return page('审批', markup`<p>${refusal.message}</p>`)
  }
}

/** An online payment waits here under its BANK_ORDER, until the payer takes the step "paid" or "failed". */
const bankPage: Page = (url, form) => {
  // Without the parameter, `get` gives null, which does not equal the undefined of rows that have
  // no BANK_ORDER.
  const isAsked = (row: Row) => row.BANK_ORDER === url.searchParams.get('order')
  // Searching through `all` avoids a snapshot of each kind; only the kind that holds the payment
  // is then opened through `rows`, for changing.
  const kind = kinds.find(kind => kind.all.some(isAsked))
  const row = kind?.rows.find(isAsked)
  if (!kind || !row) return page('网上银行', markup`<p>支付链接无效</p>`, 404)
  // STATUS 2 means still waiting, so posting again after the decision changes nothing. The page
  // has no login: a nameless user of the payer's company takes the step, which suffices where the
  // step asks for the party but no job.
  if (row.STATUS === 2 && ['paid', 'failed'].includes(form.does)) kind.do(form.does, row, { ...nobody, company: row.PAYER_COMPANY_CODE })
  const choice = markup`<form method="post">
    <button name="does" value="paid">确认支付</button> <button name="does" value="failed">放弃支付</button>
  </form>`
  // Built after the step, so it reflects the new STATUS: 4 reads as failed, and other values
  // except 2 as paid.
  const outcome = markup`<p>${row.STATUS === 4 ? '支付失败' : '支付成功'}，请返回。</p>`
  const body = markup`<p>收款方：${row.PAYEE_COMPANY_NAME}</p><p>金额：${row.PAYMENT_AMOUNT.toFixed(2)}元</p>`
  return page('网上银行', body + (row.STATUS === 2 ? choice : outcome))
}

/** The `search` parameter holds the ship, the start date and the end date: "412000097=2026-01-05=2026-01-08". */
const shipPage: Page = url => {
  // "412000097=2026-01-05" leaves `to` undefined, so the track runs until now (至今). An empty
  // search leaves `ship` empty, which gives the not-found text.
  const [ship, from = '', to] = (url.searchParams.get('search') ?? '').split('=')
  return page(
    '船讯轨迹',
    ship ? markup`<p>船舶${ship}</p><p>${from} ${to ? '至 ' + to : '至今'}</p>${[track('ship')]}` : markup`<p>未找到船舶</p>`,
  )
}

/** The `search` parameter is a JSON array: the server's root, the lorry, and the session that the map uses. */
const truckPage: Page = url => {
  // The default has the same shape as a real search, so destructuring works without the parameter
  // and `session` is undefined.
  const [, { data }, session] = JSON.parse(url.searchParams.get('search') ?? '[{},{"data":"{}"}]')
  if (!sessionOf(session).me.id) return page('物流轨迹', markup`<p>登录已失效，请重新登录</p>`, 401)
  // `data` is JSON text inside the JSON array, hence the second parse.
  const { CAR_NUMBER, START_TIME, END_TIME } = JSON.parse(data)
  return page('物流轨迹', markup`<p>车辆${CAR_NUMBER}</p><p>${START_TIME} 至 ${END_TIME}</p>${[track('lorry')]}`)
}

/**
 * The placeholders are spread last, so a path that is also in `outside` would show its
 * placeholder.
 */
export const pages: Record<string, Page> = {
  sign: signPage,
  bank: bankPage,
  'client/shipxy/index.html': shipPage,
  'client/shipxy/quoridmap.html': truckPage,
  'manage/qvpaas/comp/wx/redirect/audit.htm': auditPage,
  ...Object.fromEntries(Object.entries(outside).map(([path, title]) => [path, () => page(title, markup`<p>这是平台之外的页面。</p>`)])),
}

/**
 * Copies each account, so that `firm` never ends up in the stored record. Each account's
 * COMPANY_CODE must exist, as both callers read `firm` unchecked.
 */
const users = (): Row[] =>
  account.rows.map(user => ({ ...user, firm: company.rows.find(firm => firm.COMPANY_CODE === user.COMPANY_CODE)! }))

/** The list of logins, printed to the console. */
export const welcome = () =>
  [
    `Log in with the password ${password} as`,
    ...users().map(
      ({ LOGIN_ID, firm }) =>
        `  ${LOGIN_ID.padEnd(11)}${/JGF|CCF/.test(firm.COMPANY_ASSESS_TYPE) ? '(调度中台) ' : ''}${firm.COMPANY_NAME}`,
    ),
    'SMS codes and troubles on demand: /stand-in/desk',
  ].join('\n')

/**
 * Both forms post to the page's own address. The first sends `name` and `how`, where an empty
 * `how` stands for normal; the reset form has no named fields, so it sends nothing.
 */
export function desk(troubles: Map<string, unknown>, names: string[], hows: unknown[]) {
  const people = users().map(
    ({ LOGIN_ID, USER_NAME, MOBILE, firm }) =>
      markup`<tr>
        <td>${LOGIN_ID}</td>
        <td>${USER_NAME}</td>
        <td>${MOBILE}</td>
        <td>${firm.COMPANY_NAME}</td>
      </tr>`,
  )
  return page(
    '替身服务器',
    markup`<p>初始密码：<b>${password}</b>　图形验证码通用：<b>${masterCode}</b></p>
      <table>
        <tr>
          <th>用户名</th>
          <th>姓名</th>
          <th>手机号</th>
          <th>企业</th>
        </tr>
        ${people}
      </table>
      <h2>已发送的短信</h2>
      ${messages.map(({ time, mobile, text }) => markup`<p>${time}　${mobile}　${text}</p>`)}
      <h2>制造故障</h2>
      ${[...troubles].map(([name, how]) => markup`<p>${name}：${how}</p>`)}
      <form method="post">
        <input name="name" list="names" placeholder="操作名" size="50" />
        <datalist id="names">${names.map(name => markup`<option>${name}</option>`)}</datalist>
        <select name="how">
          <option value="">正常</option>
          ${hows.map(how => markup`<option>${how}</option>`)}
        </select>
        <button>确定</button>
      </form>
      <h2>重新开始</h2>
      <form method="post"><button>恢复初始数据</button></form>`,
  )
}
