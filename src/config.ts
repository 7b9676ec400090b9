/** Addresses and constants. An environment sets its addresses at build time (see .env.example); without one the stand-in server answers. */
const env = import.meta.env ?? {}
const address = (given: string | undefined, else_: string) => {
  const whole = new URL(given || else_, globalThis.location?.href ?? 'http://localhost').href
  return whole.endsWith('/') ? whole : whole + '/'
}
const page = (given: string | undefined, else_: string) => new URL(given || else_, globalThis.location?.href ?? 'http://localhost').href

const ROOT_PATH = address(env.VITE_ROOT_PATH, '/stand-in/client/')
const ROOT_PATH_MANAGE = address(env.VITE_ROOT_PATH_MANAGE, '/stand-in/manage/')
const BASE_SYSTEM = 'WLX-S70B-9Q2F-8IZ63MB1'
const WMS_SYSTEM = 'SYS-617F-A742-F22D483F'

export const config = {
  /** The platform's server for its members. Every root ends in "/". */
  ROOT_PATH,
  /** The platform's server for finance management. */
  ROOT_PATH_MANAGE,
  /** Root of the attachments; replaced at startup by the address that the server returns. */
  FILE_PATH: address(env.VITE_FILE_PATH, '/stand-in/files/'),
  /** The approval page; bill number, kind and view mode are added by the screens. */
  AUDIT_URL: page(env.VITE_AUDIT_URL, '/stand-in/manage/qvpaas/comp/wx/redirect/audit.htm'),
  /** The dispatch centre behind the single-sign-on page. */
  zhongtaiUrl: page(env.VITE_ZHONGTAI_URL, '/stand-in/client/qvpaas/login/index.htm'),
  /** The player for warehouse cameras. */
  VIDEO_ROOT_PATH: address(env.VITE_VIDEO_ROOT_PATH, '/stand-in/client/video/'),
  clientStaticPath: ROOT_PATH + 'mobile-static',
  /** Public app-store lookup that tells the newest version for iOS. */
  storeLookup: page(env.VITE_STORE_LOOKUP, '/stand-in/client/store/lookup?bundleId=com.lyyd.prod'),

  /** Mini-programs and customer service outside the app. */
  wxAppId: env.VITE_WX_APP_ID || '',
  dslyAppid: env.VITE_DSLY_APP_ID || '',
  serviceAddress: page(env.VITE_SERVICE_ADDRESS, ROOT_PATH + 'kefu.html'),
  volunteersAddress: page(env.VITE_VOLUNTEER_ADDRESS, ROOT_PATH + 'volunteers.html'),
  /** The service number. Without one, no screen names any. */
  hotline: env.VITE_HOTLINE || '',

  /** Renews an expired session with the stored token. When off, an expired session leads to the login screen. */
  IS_AUTO_LOGIN: env.VITE_IS_AUTO_LOGIN === 'true',
  /** The app starts on the login screen unless the stored token logs the user in. */
  IS_MUST_LOGIN: env.VITE_IS_MUST_LOGIN === 'true',
  /** Lets regulators and warehouse keepers log in to the management side. */
  SCF_MANAGE_ENABLE: (env.VITE_SCF_MANAGE_ENABLE ?? String(!env.VITE_ROOT_PATH)) === 'true',
  /** Enables all finance products; when off, the home page offers warehouse receipts only. */
  SCF_DEV: true,

  /** Systems that own dictionaries. */
  SYSTEM: {
    BASE_SYSTEM,
    BASIC_SYSTEM: BASE_SYSTEM,
    SCF_SYSTEM: 'SYS-2317-4E41-94DE419C',
    WMS_SYSTEM,
    PORT_SYSTEM: WMS_SYSTEM,
    SCF_CLIENT: 'SYS-96D2-6B99-651A4D17',
    SCF_MANAGE: 'SYS-5CC0-3DA9-415E42FD',
    TMS_MULTI_SYSTEM: 'SYS-8AB0-C718-75A8445F',
    INTEG_WORKBENCH: 'SYS-64FC-094C-A5C4495E',
  },
  /** What the session text begins with: the name of the cookie that each side's login makes. */
  sessionNames: { client: 'UDA-I98F-2O1R-9BO82DV3', manage: 'BWX-Z1DD-H5B4-GZ061Y97' },
  /** Form fields of every attachment upload. */
  uploadFormScf: { pageId: 'PG-D3AE-E519-8CB240C5', ctrlId: 'inputForm', fieldId: 'FILE_NAME' },
  /** Timeout of requests, uploads and downloads, in milliseconds. */
  timeout: 60_000,

  versionName: '1.0.2.3',
  versionCode: 2026090301,
}
