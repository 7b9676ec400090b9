/**
 * Companies and their users. A login is named after its company's role: "buyer", "seller", "funder" …; "keeper2" approves what the
 * clerk "keeper" submits. Companies and users are ordinary records: registration adds some, and a reset removes those.
 */
import { createHmac, createHash } from 'node:crypto'
import { menusFor } from './menus'
import { kind, serialOf, type Row } from './records'

/** The user who makes a request. */
export interface User {
  id: string
  name: string
  company: string
  /** In companies that divide the work: 'clerk' or 'approver'. */
  job: string
  mobile: string
}
export const nobody: User = { id: '', name: '', company: '', job: '', mobile: '' }
/** An anonymous user of a company, for actions that none of its real users takes. */
export const anyoneOf = (company: string): User => ({ ...nobody, company })

/** The password of all seeded accounts. */
export const password = process.env.STAND_IN_PASSWORD || 'Yunda@2025'

// Code, name, short name, roles, contact. The roles decide which menus the company's users get.
const firms = `
buyer 澄江煤业国际贸易有限公司临江经济技术开发区分公司 澄江煤业 GYS,KH 周明
seller 北岭煤炭运销有限公司 北岭煤炭 GYS,KH 陈立
rival 海泰能源有限公司 海泰能源 GYS,KH 孙雨桐
borrower 恒远物资有限公司 恒远物资 GYS,KH,RZF,HZ 何建国
funder 临江商业银行澄州分行 临江银行 ZJF 林晓
guarantor 安信融资担保有限公司 安信担保 DBF 郑伟
regulator 临澄供应链监管有限公司 临澄监管 JGF 许倩
keeper 澄港仓储有限公司 澄港仓储 CCF 高远
house 临澄能源供应链有限公司 临澄能源 PT 罗佳
carrier 澄运物流有限公司 澄运物流 YSDW 唐志强
carrier2 北岭铁运有限公司 北岭铁运 YSDW 马骏
carrier3 海泰航运有限公司 海泰航运 YSDW 沈洁`

const relations: Row = {
  GYS: '供应商',
  KH: '客户',
  RZF: '融资方',
  ZJF: '资金方',
  DBF: '担保方',
  JGF: '监管方',
  CCF: '仓储方',
  YSDW: '运输单位',
}

export const company = kind('企业', 'COMPANY_CODE', '', {
  state: 'AUDIT_STATUS',
  states: '1:审核中 2:审核通过 0:审核拒绝',
  steps: [
    [[0, 1, 2], 'save', 'anyone', 1],
    [1, 'approve', 'office', 2],
    [1, 'reject', 'office', 0],
  ],
  mark: 'QY',
  fields:
    'COMPANY_TANU COMPANY_MOBILE PR_CA_MOBILE COMPANY_EMAIL COMPANY_POSTCODE AREA_PROVINCE AREA_CITY AREA_JURISDICTION ' +
    'AREA_PROVINCE_CODE AREA_CITY_CODE AREA_JURISDICTION_CODE COMPANY_ADDR',
  also: 'ORG_NAME=COMPANY_NAME ORG_FULL_NAME=COMPANY_NAME',
  shown: ({ COMPANY_ASSESS_TYPE = '' }) => ({
    COMPANY_ASSESS_TYPE_STR: String(COMPANY_ASSESS_TYPE)
      .split(',')
      .map(role => relations[role])
      .filter(Boolean)
      .join(','),
  }),
  seeds: firms
    .trim()
    .split('\n')
    .map(line => {
      const [COMPANY_CODE, COMPANY_NAME, COMPANY_ABBREVIATE, COMPANY_ASSESS_TYPE, COMPANY_LINKMAN] = line.split(' ')
      return {
        COMPANY_CODE,
        COMPANY_NAME,
        COMPANY_ABBREVIATE,
        COMPANY_ASSESS_TYPE,
        COMPANY_LINKMAN,
        PR_CA_CONTACT: COMPANY_LINKMAN,
        AUDIT_STATUS: 2,
        COMPANY_TYPE: '有限责任公司',
        PR_COMPANY_INFO: `${COMPANY_NAME}是临澄能源供应链综合服务平台的会员企业。`,
        COMPANY_REMARK: '煤炭、焦炭、钢材及矿产品的销售、仓储与运输服务。',
        PR_BUSINESS_PRODUCT: '动力煤、焦煤、螺纹钢',
        PR_COMPANY_LOGO_URL: `sample/标志-${COMPANY_ABBREVIATE}.png`,
        PR_COMPANY_LOGO_URL_NAME: `${COMPANY_ABBREVIATE}.png`,
        PR_BUSINESS_LICENSE: 'sample/营业执照.png',
        PR_BUSINESS_LICENSE_NAME: '营业执照.png',
      }
    }),
})

/** The app sends a digest of the password; only an HMAC of that is stored, which can't be used to log in. */
const kept = (digest: string) => createHmac('sha256', 'digest').update(digest.toUpperCase()).digest('hex')
export const secretOf = (...digests: string[]) => digests.map(kept)
export const digestsOf = (clear: string) => ['md5', 'sm3'].map(way => createHash(way).update(clear).digest('hex'))
export const opens = (account: Row, digest: unknown) => account.secret.includes(kept(String(digest)))

// Login, company, job, name, mobile, administrator (20) or operator (10). Two accounts share the first mobile number.
const logins = `
buyer buyer - 周明 13800000001 20
seller seller - 陈立 13800000002 20
rival rival - 孙雨桐 13800000003 20
borrower borrower - 周明 13800000001 10
funder funder - 林晓 13800000005 20
guarantor guarantor - 郑伟 13800000006 20
regulator regulator clerk 许倩 13800000007 10
regulator2 regulator approver 罗佳 13800000008 20
keeper keeper clerk 高远 13800000009 10
keeper2 keeper approver 唐志强 13800000010 20`

export const account = kind('账号', 'USER_ID', '', {
  mark: 'YH',
  seeds: logins
    .trim()
    .split('\n')
    .map(line => {
      const [LOGIN_ID, COMPANY_CODE, job, USER_NAME, MOBILE, type] = line.split(' ')
      return {
        USER_ID: LOGIN_ID,
        LOGIN_ID,
        COMPANY_CODE,
        job,
        USER_NAME,
        MOBILE,
        USER_TYPE: Number(type),
        secret: secretOf(...digestsOf(password)),
      }
    }),
})

export const userOf = ({ USER_ID, USER_NAME, COMPANY_CODE, job, MOBILE }: Row): User => ({
  id: USER_ID,
  name: USER_NAME,
  company: COMPANY_CODE,
  job: job === '-' ? '' : job,
  mobile: MOBILE,
})

/** Finds a user by login, to take a step as that user. */
export const userNamed = (login: string) => userOf(account.all.find(({ LOGIN_ID }) => LOGIN_ID === login)!)

/** For screens that display a company's code: the seeded companies' codes are words, which would look like a bug there. */
export function printedCode(code: string) {
  const firm = company.all.find(row => row.COMPANY_CODE === code)
  return firm ? `QY${1001 + serialOf(firm)}` : code
}

export const carriers = () => company.all.filter(firm => firm.COMPANY_ASSESS_TYPE === 'YSDW')

/** Settings of the platform, asked by name. The role ids decide which finance menus and to-do tiles the app shows. */
export const settings: Row = {
  financeRoleId: 'R-RZF',
  funderRoleId: 'R-ZJF',
  guarantorRoleId: 'R-DBF',
  supervisorSalesmanRoleId: 'R-JGF-1',
  supervisorApproverRoleId: 'R-JGF-2',
  storagerSalesmanRoleId: 'R-CCF-1',
  storagerApproverRoleId: 'R-CCF-2',
  // The days of a year in the supervision fee.
  superviseCostDayRate: '360',
}

/** The record of a logged-in user, returned both by the login and by the app's session check. */
export function recordOf(account: Row, tokenId: string) {
  const me = userOf(account)
  const firm = company.show(company.read({ COMPANY_CODE: me.company }, me), me)
  const roles = String(firm.COMPANY_ASSESS_TYPE).split(',')
  const approver = me.job === 'approver'
  const held = roles.map(role => 'R-' + role + (me.job && (approver ? '-2' : '-1'))).filter(role => Object.values(settings).includes(role))
  return {
    userId: me.id,
    tokenId,
    wsTokenId: 'ws-' + tokenId,
    userName: me.name,
    memberCode: me.company,
    memberName: firm.COMPANY_NAME,
    userType: roles.includes('JGF') ? 30 : account.USER_TYPE,
    mobile: me.mobile,
    member: { ROLSE_ID: held.join(',') },
    exts: { company: firm, ORG_OPT_CODE: me.company, ROLSE_ID: held.join(','), logoUrl: firm.PR_COMPANY_LOGO_URL },
    menus: menusFor(roles, approver),
  }
}

export const isManager = (me: User) => /JGF|CCF/.test(company.read({ COMPANY_CODE: me.company }, me).COMPANY_ASSESS_TYPE)
