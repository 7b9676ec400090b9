/** The phone's own web view over the whole screen. Unlike a frame it keeps a page's cookies, and has no bridge into the app. */
import { Capacitor, type PluginListenerHandle } from '@capacitor/core'
import { CloseAction, InAppBrowser, ToolBarType } from '@capgo/capacitor-inappbrowser'

/** Where the view should go after a page has loaded, or has failed for want of TLS; nothing leaves it where it is. */
export type Steer = (address: string, failed: boolean) => string | undefined

interface Showing {
  title: string
  /** The close button only puts it away, so that the user can come back to what they had begun. */
  lasting: boolean
  steer?: Steer
  /** The user has closed it or put it away. */
  onLeft(): void
}

export interface WebView {
  /** Fails when the phone can't show it. */
  show(): Promise<void>
  close(): void
}

export function webView(url: string, { title, lasting, steer, onLeft }: Showing): WebView {
  let opened: Promise<string | undefined> | undefined
  let address = url
  let closed = false

  /** An event may come before the view's id does, and after the next view has opened. */
  const own =
    <Event extends { id?: string }>(run: (event: Event) => unknown) =>
    async (event: Event) => {
      const id = await opened
      if (id && id === event.id && !closed) run(event)
    }

  function turnTo(id: string | undefined, next: string | undefined) {
    if (!next || next === address) return
    address = next
    InAppBrowser.setUrl({ id, url: next }).catch(() => {})
  }

  const listeners: Promise<PluginListenerHandle>[] = [
    InAppBrowser.addListener(
      'urlChangeEvent',
      own(({ id, url }) => {
        address = url
        // The phone refuses it, but the failure names no address: Android reports it earlier, iOS after rolling the address back.
        if (url.startsWith('http:')) turnTo(id, steer?.(url, true) ?? steer?.(url, false))
      }),
    ),
    InAppBrowser.addListener(
      'browserPageLoaded',
      own(({ id }) => turnTo(id, steer?.(address, false))),
    ),
    InAppBrowser.addListener('hideEvent', own(onLeft)),
    InAppBrowser.addListener(
      'closeEvent',
      own(() => ((opened = undefined), onLeft())),
    ),
  ]

  async function open() {
    address = url
    const { id } = await InAppBrowser.openWebView({
      url,
      title,
      toolbarType: ToolBarType.NAVIGATION,
      toolbarColor: '#ffffff',
      toolbarTextColor: '#171a21',
      closeAction: lasting ? CloseAction.HIDE : CloseAction.CLOSE,
      enabledSafeBottomMargin: true,
      openBlankTargetInWebView: true,
      handleDownloads: true,
      // Before iOS 17 a lasting store would be the app's own, which no logout can clear. So there cookies end with the view.
      persistWebViewData: Capacitor.getPlatform() !== 'ios',
    })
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

/** iOS refuses where it has kept none. */
export const clearWebViewCookies = () => void InAppBrowser.clearAllCookies().catch(() => {})

/** On iOS the bridge takes messages from any frame, so a stranger in one could read the session. */
export function forbidFrames() {
  const policy = document.createElement('meta')
  policy.httpEquiv = 'Content-Security-Policy'
  policy.content = "frame-src 'none'"
  document.head.append(policy)
}
