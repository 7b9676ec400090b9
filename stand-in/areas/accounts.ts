/** Login and what belongs to it: codes, account choice, registration, password recovery, the enterprise file, uploads, settings. */
import { checkCode, checkPictureCode, newPictureCode, sendCode, spendCode } from '../codes'
import { codePicture } from '../drawings'
import { keep } from '../files'
import { urlOf } from '../host'
import { bare, open, top, type Area, type Operation, type Visit } from '../operations'
import { account, company, digestsOf, isManager, opens, recordOf, secretOf, settings, userOf } from '../people'
import { picture } from '../pictures'
import { refuse, type Row } from '../records'
import { endSession, endSessions, mayRenew, openSession } from '../sessions'

/** Login accepts either digest. The app sends MD5 unless it is told to use SM3; after a password reset only MD5 works. */
const loginSettings = { isPassUseSm3: 0, enableForgetPass: 1 }

/** Regulators and keepers work on the management side, all others on the members' side. */
function enter(found: Row, { root }: Visit) {
  // The root decides which kind of account may enter; a root other than these two lets both kinds
  // through. The session is opened last, so a refused login leaves none behind.
  const manager = isManager(userOf(found))
  if (manager && root === 'client') refuse('该账号请切换到“调度中台”登录')
  if (!manager && root === 'manage') refuse('该账号没有“调度中台”的权限')
  return { user: recordOf(found, openSession(found.USER_ID)) }
}

const accountOf = (login: unknown) => account.rows.find(({ LOGIN_ID }) => LOGIN_ID === login)
/**
 * Gives an empty array for an unknown number, so each caller must handle none, one and several.
 */
const accountsWith = (mobile: unknown) => account.rows.filter(({ MOBILE }) => MOBILE === mobile)

const byPassword: Operation = ({ userId, pwd }, _, visit) => {
  const found = accountOf(userId)
  // An unknown login and a wrong password get the same words, so the answer doesn't tell which it
  // was.
  if (!found || !opens(found, pwd)) refuse('用户名或密码错误')
  return enter(found, visit)
}

/** A mobile number with several accounts: the ticket lets its holder choose among them, once. */
const choices = new Map<string, string>()
/**
 * Looking up a ticket doesn't use it up: the list of accounts can be fetched again until one is
 * chosen.
 */
const choicesOf = (tokenId: unknown) => {
  const mobile = choices.get(String(tokenId)) ?? refuse('登录已过期，请重新获取验证码')
  return accountsWith(mobile)
}
const byMobile: Operation = ({ mobile, smsCode }, _, visit) => {
  checkCode(`login ${mobile}`, smsCode)
  // Spent before the accounts are counted, so the code is gone even if the number turns out to
  // have none. Choosing among several accounts then rests on the ticket alone.
  spendCode(`login ${mobile}`)
  const found = accountsWith(mobile)
  // No account is refused, one enters directly, and two or more get a ticket instead of a user.
  if (found.length < 2) return enter(found[0] ?? refuse('该手机号未注册'), visit)
  const tokenId = openSession('choice')
  choices.set(tokenId, mobile)
  return { tokenId }
}

/** Recovery takes a login or a mobile number, as long as the number has one account only. */
const forgetful = (typed: unknown) => {
  // A login takes precedence over a mobile number. The first lookup gives a row, the second an
  // array, which is how the next line tells them apart.
  const found = accountOf(typed) ?? accountsWith(typed)
  if (!Array.isArray(found)) return found
  if (found.length > 1) refuse('该手机号绑定了多个账户，请输入用户名')
  return found[0] ?? refuse('账户不存在')
}

const register: Operation = ask => {
  // Checked here but spent only at the end: answers 1 and 2 and the refusals below create nothing,
  // and the form can be sent again with the same code.
  checkCode(`register ${ask.LOGIN_ID} ${ask.MOBILE}`, ask.SMS_CODE)
  const known = company.rows.find(({ COMPANY_TANU }) => COMPANY_TANU === ask.COMPANY_TANU)
  if (known) {
    const users = account.rows.filter(({ COMPANY_CODE }) => COMPANY_CODE === known.COMPANY_CODE)
    // Names the person to turn to: the firm's account of type 20, else its first account, else the
    // firm's own contact fields.
    const { USER_NAME, MOBILE } = users.find(({ USER_TYPE }) => USER_TYPE === 20) ?? users[0] ?? known
    return { type: 1, data: { USER_NAME: USER_NAME ?? known.COMPANY_LINKMAN, MOBILE: MOBILE ?? known.COMPANY_MOBILE } }
  }
  // The same name under another COMPANY_TANU is allowed, but only once the request comes back with
  // `secondConfirm` 1.
  if (Number(ask.secondConfirm) !== 1 && company.rows.some(({ COMPANY_NAME }) => COMPANY_NAME === ask.COMPANY_NAME)) return { type: 2 }
  // These refusals must precede `company.add`, or a firm without an account would remain.
  if (accountOf(ask.LOGIN_ID)) refuse('用户名已存在')
  if (!ask.sesameIn) refuse('请输入密码')

  // Takes the password out of what is stored with the firm; the account gets a secret made from
  // its digests.
  const { sesameIn, ...form } = ask
  const nobodyYet = { id: '', name: ask.USER_NAME, company: '', job: '', mobile: ask.MOBILE }
  // Unknown roles are dropped: "GYS,XX,KH" becomes "GYS,KH", and a missing value leaves an empty
  // text.
  const roles = String(form.COMPANY_ASSESS_TYPE)
    .split(',')
    .filter(role => ['GYS', 'KH', 'RZF', 'HZ'].includes(role))
  // The firm comes first because the account needs its COMPANY_CODE.
  const firm = company.add(
    { ...form, COMPANY_ASSESS_TYPE: roles.join(','), COMPANY_LINKMAN: ask.USER_NAME, COMPANY_MOBILE: ask.MOBILE },
    nobodyYet,
  )
  const { USER_NAME, MOBILE, LOGIN_ID } = ask
  // Type 20 is what a later registration for this firm looks for when it names a contact.
  const user = account.add({ USER_NAME, MOBILE, LOGIN_ID, COMPANY_CODE: firm.COMPANY_CODE, USER_TYPE: 20 }, nobodyYet)
  Object.assign(user, { job: '-', secret: secretOf(...digestsOf(sesameIn)) })
  spendCode(`register ${ask.LOGIN_ID} ${ask.MOBILE}`)
  return { type: 0 }
}

company.when(0, file => void (file.AUDIT_MSG = '营业执照不清晰，请重新上传'))

/**
 * Takes names separated by commas, without trimming them. A name that has no setting still gets
 * its key, with an empty text.
 */
const chosenSettings: Operation = ({ ALIAS_NAME = '' }) => ({
  data: Object.fromEntries(
    String(ALIAS_NAME)
      .split(',')
      .map(name => [name, settings[name] ?? '']),
  ),
})

/** In the order of PORTAL_SOURCE. Each portal's own banner comes first. */
const PORTALS = ['煤炭交易', '多式联运', '港口作业']
function banners(source: unknown) {
  // The set drops the repeated title but keeps the first place: source 2 gives 多式联运, 煤炭交易, 港口作业. A
  // missing or unknown source falls back to the first portal.
  const titles = new Set([PORTALS[Number(source) - 1] ?? PORTALS[0], ...PORTALS])
  return [...titles].map(title => ({ IMAGE_NAME: title, IMAGE_PATH: `sample/横幅-${title}.png` }))
}

/**
 * Login, registration and recovery stand inside `open`, as their callers have no session yet. The
 * company operations after it depend on `me.company`.
 */
export const accounts: Area = {
  ...open({
    'login/getPcRandCodeSet.htm': () => loginSettings,
    'authimg.img': (_, __, { visitor }) => {
      // The picture's code is kept under this id, and the cookie brings the id back with the
      // request for an SMS code, where it is checked. A returning visitor keeps the same id.
      const who = visitor || crypto.randomUUID()
      const headers = { 'content-type': 'image/png', 'set-cookie': `visitor=${who}; Path=/stand-in/; HttpOnly; SameSite=Strict` }
      return new Response(codePicture(newPictureCode(who)), { headers })
    },
    'login/doAppLogin.htm': byPassword,
    'login/sms-recheck/sendLoginSmsCode.htm': ({ mobile, randCode }, _, { visitor }) => {
      checkPictureCode(visitor, randCode)
      if (!accountsWith(mobile).length) refuse('该手机号未注册')
      // This key must match the one that `byMobile` checks and spends, or the code would not be
      // found.
      sendCode(`login ${mobile}`, mobile)
    },
    'com.quorin.basic.client.auto.login': ({ userId, tokenId }) => {
      if (!mayRenew(userId, tokenId)) refuse('登录已失效，请重新登录')
      return {
        user: recordOf(
          account.all.find(({ USER_ID }) => USER_ID === userId)!,
          openSession(userId),
        ),
      }
    },
    'login/doMobileLogin.htm': byMobile,
    'com.quorin.basic.client.getSelectLoginUser': ({ tokenId }) => ({
      data: choicesOf(tokenId).map(({ USER_ID, USER_NAME, LOGIN_ID, USER_TYPE }) => ({ USER_ID, USER_NAME, LOGIN_ID, USER_TYPE })),
    }),
    'login/doSelectLogin.htm': ({ tokenId, userId }, _, visit) => {
      // The account must belong to the ticket's number. A wrong choice leaves the ticket usable,
      // whereas a refusal by `enter` comes after its deletion.
      const found = choicesOf(tokenId).find(({ USER_ID }) => USER_ID === userId) ?? refuse('账户不存在')
      choices.delete(tokenId)
      return enter(found, visit)
    },
    // Answers code 0 in any case: visitors see the portal, too.
    'home/isLogin.htm': (_, me, { tokenId }) => (me.id ? { user: recordOf(account.read({ USER_ID: me.id }, me), tokenId) } : {}),
    'login/doAppLoginOut.htm': (_, __, { tokenId }) => endSession(tokenId),
    'login/doLoginOut.htm': (_, __, { tokenId }) => endSession(tokenId),

    'login/getUserAccount.htm': ({ userId }) => ({ mobile: forgetful(userId).MOBILE.replace(/^(...)....(....)$/, '$1****$2') }),
    'login/sms-recheck/sendForgetPassSmsCode.htm': ({ userId, randCode }, _, { visitor }) => {
      checkPictureCode(visitor, randCode)
      // The code is filed under the account's USER_ID, so it holds whether a login or a mobile
      // number is typed in the next step.
      const { USER_ID, MOBILE } = forgetful(userId)
      sendCode(`reset ${USER_ID}`, MOBILE)
    },
    'login/smsResetPassword.htm': ({ userId, smsCode, pass }) => {
      const found = forgetful(userId)
      checkCode(`reset ${found.USER_ID}`, smsCode)
      spendCode(`reset ${found.USER_ID}`)
      // `pass` arrives as a digest and goes straight into the secret, while `register` gets the
      // password itself and makes the digests.
      found.secret = secretOf(String(pass))
      // Ends the account's sessions, so that devices logged in with the old password must log in
      // again.
      endSessions(found.USER_ID)
    },
    'com.quorin.basic.client.reg.sendmobilecode': ({ MOBILE, LOGIN_ID }) => sendCode(`register ${LOGIN_ID} ${MOBILE}`, MOBILE),
    'com.quorin.basic.client.companyreg': register,

    'com.quorin.ec.market.getFileServerAddr': () => ({ peizhi: urlOf('files/') }),
    'com.quorin.ec.market.portal.cooperate.loopImage': ask => ({ list: banners(ask.PORTAL_SOURCE) }),
    'mobile-static': ({ path }) => new Response(picture(path), { headers: { 'content-type': 'image/svg+xml' } }),
    // Never reports a newer version of the app.
    'comp/version/getNewInfo.htm': ({ APP_ID, APPID }) => ({ APPID: APP_ID ?? APPID, NEW_VERSION: '', NOTE: '', URL: '' }),
    'store/lookup': () => bare({ resultCount: 0, results: [] }),
  }),

  'com.quorin.scf.client.getBasicSetting': chosenSettings,
  'com.quorin.scf.manage.getBasicSetting': chosenSettings,

  // The company's name is read-only while its file is in the approved state.
  'comp/app/basic/company/info.htm': (_, me) => {
    const file = company.read({ COMPANY_CODE: me.company }, me)
    return top({ info: company.show(file, me), type: file.AUDIT_STATUS === 2 ? 2 : 1 })
  },
  'comp/app/basic/company/saveInfo.htm': (ask, me) => {
    const file = company.one({ COMPANY_CODE: me.company }, me)
    const { COMPANY_TANU, COMPANY_NAME } = file
    // Later keys win: COMPANY_TANU stays as filed whatever was sent, and so does the name in state
    // 2. In other states the spread `false` adds nothing and the new name is taken.
    company.do('save', file, me, { ...ask, COMPANY_TANU, ...(file.AUDIT_STATUS === 2 && { COMPANY_NAME }) })
  },

  'fileupload/upload.htm': ({ file }) => (file instanceof File ? { bean: keep(file) } : refuse('请选择文件')),
}
