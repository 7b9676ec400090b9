/** The phone's own web view over the whole screen. Unlike a frame it keeps a page's cookies, and has no bridge into the app. */
import { Capacitor, type PluginListenerHandle } from '@capacitor/core'
import { BackgroundColor, CloseAction, InAppBrowser, ToolBarType } from '@capgo/capacitor-inappbrowser'
import { config } from '@/config'

/** Returns the URL to go to after a page has loaded, or has failed because it lacks TLS; undefined stays on the page. */
export type Steer = (address: string, failed: boolean) => string | undefined

interface Showing {
  title: string
  /** The close button only hides the view, so that the user can come back and continue. */
  lasting: boolean
  steer?: Steer
  /** Called when the user closes or hides the view. */
  onLeft(): void
}

export interface WebView {
  /** Fails when the phone can't show it. */
  show(): Promise<void>
  close(): void
}

/** The phones load pages without TLS only if an address in the settings lacks it. */
const allowsHttp = () => Object.values(config).some(setting => typeof setting === 'string' && setting.startsWith('http:'))

export function webView(url: string, { title, lasting, steer, onLeft }: Showing): WebView {
  let opened: Promise<string | undefined> | undefined
  let address = url
  let closed = false
  const isAndroid = Capacitor.getPlatform() === 'android'
  /** The page without TLS that an iPhone is about to refuse, unless it finds TLS by itself. */
  let doubtful = ''
  /** How often each page was tried with TLS. Android's back key leads to the refused page again, and must get past it. */
  let tries: Record<string, number> = {}
  /** The pages that were tried since one has loaded. */
  let tried: string[] = []
  /** Whether the view has told an address since it was turned to one: Android calls a refused page loaded, too, but before that. */
  let isTold = false

  /** Passes on only this view's events. One may arrive before the view's id is known, or after the next view has opened. */
  const own =
    <Event extends { id?: string }>(run: (event: Event) => unknown) =>
    async (event: Event) => {
      const id = await opened
      if (id && id === event.id && !closed) run(event)
    }

  function turnTo(id: string | undefined, next: string | undefined) {
    if (!next || next === address) return
    address = next
    isTold = false
    InAppBrowser.setUrl({ id, url: next }).catch(() => {})
  }

  /**
   * The same page with TLS: a server behind a proxy redirects to itself without. That may lead on to another such page, or straight back,
   * or round in a circle.
   */
  function withTls(refused: string) {
    const next = refused.replace('http:', 'https:')
    if (!refused || tried.includes(next) || tried.length > 2 || tries[next]! > 1 || allowsHttp()) return
    tries[next] = (tries[next] ?? 0) + 1
    tried.push(next)
    return next
  }

  const listeners: Promise<PluginListenerHandle>[] = [
    InAppBrowser.addListener(
      'urlChangeEvent',
      own(({ id, url }) => {
        address = url
        if (url === doubtful.replace('http:', 'https:')) doubtful = ''
        // The phone blocks http, but its error event has no URL: Android fires it before this event, iOS after rolling the URL back.
        if (!url.startsWith('http:')) isTold = true
        else if (steer) turnTo(id, steer(url, true) ?? steer(url, false))
        else if (isAndroid) turnTo(id, withTls(url))
        else doubtful = url
      }),
    ),
    InAppBrowser.addListener(
      'browserPageLoaded',
      own(({ id }) => {
        doubtful = ''
        if (isTold) tried = []
        turnTo(id, steer?.(address, false))
      }),
    ),
    InAppBrowser.addListener(
      'pageLoadError',
      own(({ id }) => {
        turnTo(id, withTls(doubtful))
        doubtful = ''
      }),
    ),
    InAppBrowser.addListener('hideEvent', own(onLeft)),
    InAppBrowser.addListener(
      'closeEvent',
      own(() => ((opened = undefined), onLeft())),
    ),
  ]

  async function open() {
    address = url
    ;[tries, tried] = [{}, []]
    const { id } = await InAppBrowser.openWebView({
      url,
      title,
      // With the other toolbar Android's back key leads to the page before. If that is steered away from, nobody gets out of the view.
      toolbarType: steer && isAndroid ? ToolBarType.COMPACT : ToolBarType.NAVIGATION,
      toolbarColor: '#ffffff',
      toolbarTextColor: '#171a21',
      backgroundColor: BackgroundColor.WHITE,
      // A page that failed to load stays white. Any other view is closed and opened anew: a reload could send a payment's form again.
      showReloadButton: lasting,
      closeAction: lasting ? CloseAction.HIDE : CloseAction.CLOSE,
      enabledSafeBottomMargin: true,
      openBlankTargetInWebView: true,
      handleDownloads: true,
      // Before iOS 17 a persistent store would be the app's own, which a logout can't clear. So on iOS cookies end with the view.
      persistWebViewData: Capacitor.getPlatform() !== 'ios',
    })
    // Android's plug-in looks whether it should handle the back key just before the view is there. This makes it look again: else the key
    // closes the view without an event. It fails if the view is closed already.
    if (isAndroid) InAppBrowser.show({ id }).catch(() => {})
    return id
  }

  return {
    async show() {
      const id = await opened
      if (closed) return
      if (id) return InAppBrowser.show({ id })
      const opening = open()
      opened = opening.catch(() => undefined)
      await opening
    },
    close() {
      closed = true
      for (const listener of listeners) listener.then(({ remove }) => remove())
      opened?.then(id => id && InAppBrowser.close({ id })).catch(() => {})
    },
  }
}

/** On iOS the call fails if there are no cookies. */
export const clearWebViewCookies = () => void InAppBrowser.clearAllCookies().catch(() => {})

/** On iOS the native bridge accepts messages from any frame, so a third-party page in a frame could read the session. */
export function forbidFrames() {
  const policy = document.createElement('meta')
  policy.httpEquiv = 'Content-Security-Policy'
  policy.content = "frame-src 'none'"
  document.head.append(policy)
}
