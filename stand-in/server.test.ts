import { createHash } from 'node:crypto'
import { beforeEach, expect, test, vi } from 'vitest'
import { masterCode, messages } from './codes'
import { password } from './people'
import { kind, office, type Row } from './records'
import { day } from './seeds'
import { standIn } from './server'
import { openSession } from './sessions'
import { signingPage } from './signing'

// The seeds are rebuilt for each test, which takes seconds on a busy machine.
vi.setConfig({ testTimeout: 60_000, hookTimeout: 60_000 })

// Earlier tests log in, place orders and register companies. Without this, checks such as the
// empty `standIn.calls` would depend on which tests ran before.
beforeEach(() => standIn.reset())

const digest = (way: string, text = password) => createHash(way).update(text).digest('hex')

/** As the app sends it: a form to one of the two roots, with the session text as a cookie. */
async function post(path: string, form: Row, cookie = '') {
  // URLSearchParams turns values into text, so a number arrives as digits and null as the word
  // "null". Values that must keep their type go through `component`.
  const answer = await standIn.fetch(`http://localhost/stand-in/${path}`, {
    method: 'POST',
    body: new URLSearchParams(form),
    headers: { cookie },
  })
  return answer.json()
}
/**
 * The parameters travel as one JSON text inside the form, so null, numbers and nested lists such
 * as GOODS_INFOS keep their shape. The root is fixed to the client side.
 */
const component = (compId: string, params: Row, cookie = '') =>
  post('client/qvpaas/jscomp/run.htm', { pageId: '', compId, params: JSON.stringify(params) }, cookie)

// Columns are root, user, hash and expected code, in the order the title's placeholders use them.
// The last two rows give the right password on the wrong side, which must be refused with 1.
test.each([
  ['client', 'buyer', 'md5', 0],
  ['client', 'buyer', 'sm3', 0],
  ['manage', 'keeper2', 'md5', 0],
  ['manage', 'buyer', 'md5', 1],
  ['client', 'keeper2', 'md5', 1],
])('on the %s side %s logs in by %s: %i', async (root, userId, way, code) => {
  // The hash is hex text, and both letter cases must be accepted.
  for (const pwd of [digest(way), digest(way).toUpperCase()]) {
    const answer = await post(`${root}/qvpaas/login/doAppLogin.htm`, { userId, pwd })
    expect(answer.code).toBe(code)
    if (code) continue
    const { tokenId } = answer.data.user
    // The session is recognised by its `user@token` value: the cookie's name is arbitrary here,
    // and another cookie stands before it.
    const session = `other=1; ANY-ID=${userId}@${tokenId}`
    expect((await post('client/qvpaas/home/isLogin.htm', {}, session)).data.user).toEqual(answer.data.user)
    await post(`${root}/qvpaas/login/doAppLoginOut.htm`, {}, session)
    // After logging out, asking who is logged in still succeeds with empty data, whereas a request
    // that needs a user gets code 2.
    expect((await post('client/qvpaas/home/isLogin.htm', {}, session)).data).toEqual({})
    expect((await post('client/qvpaas/comp/app/basic/company/info.htm', {}, session)).code).toBe(2)
  }
})

test('an operation is posted: the address alone does nothing, whoever opens it', async () => {
  const { fetch } = standIn.as('buyer')
  const ask = async (path: string) => (await fetch(`/stand-in/client/${path}`)).status
  expect(await ask('qvpaas/comp/app/order/buyer/cancel.htm?ORDER_BILLCODE=1&type=2')).toBe(405)
  expect(await ask('qvpaas/jscomp/run.htm?compId=com.quorin.ec.market.order.create')).toBe(405)
  // A request refused for its method must not even be recorded as a call.
  expect(standIn.calls).toEqual([])
  // These are opened by address and so must answer a GET. The login choice has no token here and
  // still gives status 200, since its refusal is told by the code in the body.
  for (const path of ['authimg.img?dt=1', 'mobile-static/images/time_m.png', 'service.html', 'qvpaas/login/doSelectLogin.htm'])
    expect(await ask(path)).toBe(200)
})

test('a forged session is nobody', async () => {
  const { user } = (await post('client/qvpaas/login/doAppLogin.htm', { userId: 'buyer', pwd: digest('md5') })).data
  // The token is genuine but was issued to buyer; paired with another user's id it counts as no
  // session at all.
  expect((await post('client/qvpaas/comp/app/buyer/order/list.htm', {}, `A=seller@${user.tokenId}`)).code).toBe(2)
})

test('a mobile number with two accounts lets its holder choose between them', async () => {
  const mobile = '13800000001'
  expect((await post('client/qvpaas/login/sms-recheck/sendLoginSmsCode.htm', { mobile, randCode: '0000' })).code).toBe(1)
  await post('client/qvpaas/login/sms-recheck/sendLoginSmsCode.htm', { mobile, randCode: masterCode })
  const smsCode = /\d{6}/.exec(messages[0]!.text)![0]
  // With two accounts on the number, the token comes directly in `data`, not under `user`: it
  // serves to list and choose an account.
  const { tokenId } = (await post('client/qvpaas/login/doMobileLogin.htm', { mobile, smsCode })).data
  const { data } = (await component('com.quorin.basic.client.getSelectLoginUser', { tokenId })).data
  expect(data.map((row: Row) => row.USER_ID)).toEqual(['buyer', 'borrower'])

  const choose = async (userId: string) =>
    (await standIn.fetch(`/stand-in/client/qvpaas/login/doSelectLogin.htm?tokenId=${tokenId}&userId=${userId}`)).json()
  // The order matters: an account outside the number's own is refused without using up the token,
  // the first valid choice spends it, and repeating that choice then fails.
  expect((await choose('seller')).code).toBe(1)
  expect((await choose('borrower')).data.user.memberCode).toBe('borrower')
  expect((await choose('borrower')).code).toBe(1)
})

test('registration makes a company that can log in and change its file', async () => {
  const form = { USER_NAME: '张三', MOBILE: '13912345678', LOGIN_ID: 'zhang', sesameIn: 'Abcd1234', COMPANY_NAME: '海泰能源有限公司' }
  const sent = { ...form, COMPANY_TANU: '91140100MA0K000000', COMPANY_ASSESS_TYPE: 'GYS,KH,RZF', secondConfirm: null }
  await component('com.quorin.basic.client.reg.sendmobilecode', form)
  const SMS_CODE = /\d{6}/.exec(messages[0]!.text)![0]
  // `more` is spread last so that a call can replace the code or the confirmation. A refused
  // registration has no data, hence undefined.
  const register = async (more: Row) => (await component('com.quorin.basic.client.companyreg', { ...sent, SMS_CODE, ...more })).data?.type
  expect(await register({ SMS_CODE: '000000' })).toBeUndefined()
  // Type 2 asks for a second confirmation and 0 means done. The same SMS code must survive both
  // the wrong attempt and this question.
  expect(await register({})).toBe(2)
  expect(await register({ secondConfirm: 1 })).toBe(0)

  const { user } = (await post('client/qvpaas/login/doAppLogin.htm', { userId: 'zhang', pwd: digest('md5', 'Abcd1234') })).data
  expect(user.menus.map((menu: Row) => menu.modelId)).toContain('SYS-96D2-6B99-651A4D17')
  const zhang = standIn.as('zhang')
  const { info, type } = await zhang('comp/app/basic/company/info.htm')
  expect([info.AUDIT_STATUS, type]).toEqual([1, 1])
  // The whole file is sent back with three changes, and just the abbreviation may be taken over:
  // users can neither change their tax number nor set their own audit status.
  await zhang('comp/app/basic/company/saveInfo.htm', { ...info, COMPANY_ABBREVIATE: '张氏', COMPANY_TANU: 'X', AUDIT_STATUS: 2 })
  expect((await zhang('comp/app/basic/company/info.htm')).info).toMatchObject({
    COMPANY_ABBREVIATE: '张氏',
    COMPANY_TANU: sent.COMPANY_TANU,
    AUDIT_STATUS: 1,
  })
})

test('buyer and seller see the same order, each what is theirs to do', async () => {
  const [buyer, seller, rival] = ['buyer', 'seller', 'rival'].map(standIn.as) as ReturnType<typeof standIn.as>[]
  const { result } = (await buyer!('comp/market/portal/trade/sell/pagedata.htm', { MEMBER_NAME: '北岭' })).data
  const { GOODS_BILLCODE, HANG_WEIGHT } = result[0]
  const buy = (AMOUNT: number) => buyer!('com.quorin.ec.market.order.create', { GOODS_INFOS: [{ GOODS_BILLCODE, AMOUNT }] })
  // One more than the remaining weight is refused and must not reduce it: after the order for 20,
  // exactly HANG_WEIGHT - 20 is left.
  await expect(buy(HANG_WEIGHT + 1)).rejects.toThrow('余量不足')
  await buy(20)
  expect((await buyer!('comp/market/portal/goods/detail.htm', { GOODS_BILLCODE })).data.HANG_WEIGHT).toBe(HANG_WEIGHT - 20)

  // A page of one row finds the new order because the list puts the newest first.
  const first = async (side: 'buyer' | 'seller') =>
    (await { buyer: buyer!, seller: seller! }[side](`comp/app/${side}/order/list.htm`, { pageSize: 1 })).result[0]
  const { ORDER_BILLCODE, ...shown } = await first('buyer')
  // One stored order shows a status for each viewer: 10 to the buyer, who waits, and 15 to the
  // seller, who has to confirm.
  expect(shown).toMatchObject({ STATUS: 10, GOODS_WEIGHT: 20, SUPPLIER_NAME: '北岭煤炭运销有限公司' })
  expect(await first('seller')).toMatchObject({
    ORDER_BILLCODE,
    STATUS: 15,
    STATUS_STR: '待确认',
    CUSTOMER_NAME: '澄江煤业国际贸易有限公司临江经济技术开发区分公司',
  })

  const answer = (who: typeof buyer, type: number) => who!('comp/app/order/buyer/cancel.htm', { ORDER_BILLCODE, type })
  // An outsider is refused for lack of rights, the buyer because it is the other side's turn. The
  // seller's type 2 brings the order to status 1, after which the buyer's type 1 comes too late.
  await expect(answer(rival, 2)).rejects.toThrow('无权')
  await expect(answer(buyer, 2)).rejects.toThrow('等待对方')
  await answer(seller, 2)
  await expect(answer(buyer, 1)).rejects.toThrow('执行中')
  expect((await first('buyer')).STATUS).toBe(1)
})

test('filters, ranges and pages of a list', async () => {
  const buyer = standIn.as('buyer')
  const all = (await buyer('comp/app/buyer/order/list.htm', { pageSize: 1000 })).result as Row[]
  // The defaults must not narrow the list: an empty filter is ignored, and results are compared
  // with `all`, fetched without them.
  const found = async (ask: Row) =>
    (await buyer('comp/app/buyer/order/list.htm', { pageSize: 1000, MEMBER_CODE: 'buyer', SUPPLIER_NAME: '', ...ask })).result
  const some = all[3]!

  expect(await found({ ORDER_BILLCODE: some.ORDER_BILLCODE.slice(3), _ORDER_BILLCODE_IS_LIKE_: 1 })).toEqual([some])
  // The LIKE mark belongs to another field, so the shortened number is compared whole and matches
  // nothing. An empty result is null, not an empty list.
  expect(await found({ ORDER_BILLCODE: some.ORDER_BILLCODE.slice(3), _SUPPLIER_NAME_IS_LIKE_: 1 })).toBeNull()
  const [from, to] = [day(-9), day(-2)]
  const within = all.filter(row => row.DATA_SYSTEMDATE.slice(0, 10) >= from && row.DATA_SYSTEMDATE.slice(0, 10) <= to)
  // An empty window would make the list answer null while `within` is [], so the comparisons below
  // need at least one row.
  expect(within.length).toBeGreaterThan(0)
  // Both days are included. A timestamp sorts after its bare date as text, so the end must be
  // taken as the whole last day.
  expect(await found({ _DATA_SYSTEMDATE_DATE_START_: from, _DATA_SYSTEMDATE_DATE_END_: to })).toEqual(within)
  expect(await found({ _DATA_SYSTEMDATE_START_: from, _DATA_SYSTEMDATE_END_: to })).toEqual(within)
  // The bound arrives as text but must be compared as a number: as text, "1000000" would sort
  // below "900000".
  expect(await found({ _DATA_INMONEY_NUM_START_: '900000' })).toEqual(all.filter(row => row.DATA_INMONEY >= 900_000))

  const second = await buyer('comp/app/buyer/order/list.htm', { pageNumber: '2', pageSize: '10' })
  expect(second).toMatchObject({ result: all.slice(10, 20), pageNumber: 2, totalCount: all.length, totalPage: Math.ceil(all.length / 10) })
  expect((await buyer('comp/app/buyer/order/list.htm', { pageNumber: 99 })).result).toBeNull()
})

test('a refused request changes nothing, whatever it did before', async () => {
  const bill = kind('试单', 'TRY_BILLCODE', 'buyer seller', {
    states: '0:已保存 5:已提交',
    steps: [[0, 'submit', 'seller', 5]],
    fields: 'GOODS_WEIGHT',
  })
  const { wholly } = await import('./records')
  const me = { id: 'buyer', name: '', company: 'buyer', job: '', mobile: '' }
  // A deep copy, because rows are changed in place and a plain reference would be compared with
  // itself.
  const before = structuredClone(bill.rows)
  // The row is added and its weight changed before the submit fails, as that step belongs to the
  // seller. `wholly` has to undo both.
  expect(() => wholly(() => bill.do('submit', Object.assign(bill.add({ GOODS_WEIGHT: '7' }, me), { GOODS_WEIGHT: 8 }), me))).toThrow('权限')
  expect(bill.rows).toEqual(before)
  // Status and parties sent by the caller are ignored: the row starts at 0 with the kind's own
  // parties, and the text "7" becomes the number 7.
  const row = bill.add({ GOODS_WEIGHT: '7', STATUS: 5, parties: {} }, me)
  expect(row).toMatchObject({ GOODS_WEIGHT: 7, STATUS: 0, parties: { buyer: 'buyer', seller: 'seller' } })
  // Shown before the step, so this copy is out of date once the row moves to 5, and `one` must
  // refuse it.
  const stale = bill.show(row, me)
  bill.do('submit', row, { ...me, company: 'seller' })
  expect(() => bill.one(stale, me)).toThrow('已被修改')
})

test('the office handles what users sent after its pause, and leaves seeds alone', async () => {
  // The clock is faked before the file is saved, so that the office's pause runs on time the test
  // can advance.
  vi.useFakeTimers()
  const buyer = standIn.as('buyer')
  const file = async () => (await buyer('comp/app/basic/company/info.htm')).info
  await buyer('comp/app/basic/company/saveInfo.htm', await file())
  expect((await file()).AUDIT_STATUS).toBe(1)
  vi.advanceTimersByTime(office.pause)
  expect((await file()).AUDIT_STATUS).toBe(2)
  vi.useRealTimers()
})

test('a reset brings back the played seeds, whatever was done to them', async () => {
  const borrower = standIn.as('borrower')
  const drafts = async () =>
    (await borrower('com.quorin.scf.client.mobile.finance.warehouse.receipt.apply.list', { STATUS: 0 })).data.page.result
  const before = await drafts()
  // The second round proves that a reset does not hand out the very rows that the first round
  // changed.
  for (let resets = 0; resets < 2; resets++) {
    await borrower('com.quorin.scf.client.mobile.finance.warehouse.receipt.submit', before[0])
    expect(await drafts()).toEqual(before.slice(1))
    standIn.reset()
    expect(await drafts()).toEqual(before)
  }
})

test('troubles come on demand and go with a reset', async () => {
  const buyer = standIn.as('buyer')
  const name = 'comp/app/buyer/order/list.htm'
  const ask = () => buyer.fetch(`/stand-in/client/qvpaas/${name}`, { method: 'POST' })
  // 500 becomes the HTTP status, 2 the code inside a normal answer, and 'silent' makes the request
  // itself fail. Each setting replaces the one before it for the same name.
  standIn.trouble(name, 500)
  expect((await ask()).status).toBe(500)
  standIn.trouble(name, 2)
  expect(await (await ask()).json()).toMatchObject({ code: 2 })
  standIn.trouble(name, 'silent')
  await expect(ask()).rejects.toThrow()
  expect(standIn.calls.at(-1)).toMatchObject({ name, user: 'buyer', root: 'client' })
  await standIn.fetch('/stand-in/desk', { method: 'POST' })
  expect((await (await ask()).json()).result).toHaveLength(10)
})

test('select lists: dictionaries by system, lists by id, search, pages and filters; an unknown one is refused', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const choose = async (ask: Row) => (await post('client/qvpaas/select/list.htm', { page: 1, code: '', pageSize: 20, ...ask })).data?.page
  const caption = { compId: '盖章状态', codeType: 1 }
  const codes = async (systemId: string) => (await choose({ ...caption, systemId })).result.map((row: Row) => row.code)
  expect(await codes('SYS-2317-4E41-94DE419C')).not.toEqual(await codes('SYS-8AB0-C718-75A8445F'))
  // With 20 rows to a page, 4 on the second page means 24 in the list.
  expect((await choose({ compId: 'CP-E1E8-2DCC-D79A4321', page: 2 })).result).toHaveLength(4)
  expect((await choose({ compId: 'CP-E1E8-2DCC-D79A4321', code: '焦煤' })).totalCount).toBe(2)
  expect((await choose({ compId: 'CP-9BF8-EFE5-05F14B29', json: '{"COMPANY_ASSESS_TYPE":"YSDW"}' })).totalCount).toBe(3)
  expect(await choose({ compId: 'CP-0000' })).toBeUndefined()
  expect(await choose({ ...caption, systemId: 'SYS-96D2-6B99-651A4D17' })).toBeUndefined()
  // One warning for each of the two refused lists: the unknown id, and the caption in a system
  // that lacks it.
  expect(warn).toHaveBeenCalledTimes(2)
})

test('the file service hands out what was uploaded, and nothing else', async () => {
  const body = new FormData()
  body.append('file', new File(['<b>1</b>'], '合同 1.html'))
  const { fetch } = standIn.as('buyer')
  const { bean } = (await (await fetch('/stand-in/client/qvpaas/fileupload/upload.htm', { method: 'POST', body })).json()).data
  expect(bean).toMatchObject({ fileOrgName: '合同 1.html', fileExtName: 'html' })
  const file = await standIn.fetch(bean.fileUrl)
  // The uploaded HTML comes back unchanged but as a plain byte stream, so a browser does not
  // display it as a page.
  expect([await file.text(), file.headers.get('content-type')]).toEqual(['<b>1</b>', 'application/octet-stream'])
  expect((await standIn.fetch('/stand-in/files/upload/other.pdf')).status).toBe(404)
})

test('papers are signed on their page, bills approved on theirs', async () => {
  const paper = kind('合同', 'PAPER_BILLCODE', 'buyer seller', { states: '4:待盖章 10:已生效', steps: [[4, 'seal', 'each signed', 10]] })
  const claim = kind('申请', 'CLAIM_BILLCODE', 'borrower regulator', {
    type: 'BT9',
    states: '15:待审核 17:审批中 40:已通过',
    steps: [
      [15, 'submit', 'regulator clerk', 17],
      [17, 'pass', 'regulator approver', 40],
    ],
  })
  const users = ['buyer', 'seller', 'borrower'].map(company => ({ id: company, name: '', company, job: '', mobile: '' }))
  const contract = paper.add({}, users[0]!)
  for (const me of users.slice(0, 2)) {
    // Checked again for the seller after the buyer has signed and sealed: one company's signature
    // does not count for the other, and the status reaches 10 after both seals.
    expect(() => paper.do('seal', contract, me)).toThrow('请先完成签章')
    const address = signingPage(contract.PAPER_BILLCODE, me)
    await standIn.fetch(address, { method: 'POST', body: new URLSearchParams({ sign: '1' }) })
    paper.do('seal', contract, me)
  }
  expect(contract.STATUS).toBe(10)

  const { CLAIM_BILLCODE: BILLCODE } = claim.add({}, users[2]!)
  // The step from 15 to 17 needs the clerk, so the approver is refused although both belong to the
  // regulator.
  await expect(
    standIn.as('regulator2')('com.quorin.scf.manage.mobile.common.workflow.submit', { BILLCODE, BILLTYPE_CODE: 'BT9' }),
  ).rejects.toThrow('权限')
  await standIn.as('regulator')('com.quorin.scf.manage.mobile.common.workflow.submit', { BILLCODE, BILLTYPE_CODE: 'BT9' })
  // The approval page takes its session from the query, as a cookie name and value, and answers
  // with a page, so a refusal is found in its text.
  const approve = async (user: string) => {
    const query = new URLSearchParams({
      billNo: BILLCODE,
      billType: 'BT9',
      viewMode: '0',
      cookieKey: 'A',
      cookieValue: `${user}@${openSession(user)}`,
    })
    const page = await standIn.fetch(`/stand-in/manage/qvpaas/comp/wx/redirect/audit.htm?${query}`, {
      method: 'POST',
      body: new URLSearchParams({ does: 'pass' }),
    })
    return page.text()
  }
  // The clerk's attempt comes first: once the approver has moved the claim from 17 to 40, no step
  // would be left to refuse.
  expect(await approve('regulator')).toContain('没有此操作的权限')
  expect(await approve('regulator2')).toContain('已通过')
})
