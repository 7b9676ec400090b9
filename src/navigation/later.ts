/** Code that comes when it is first needed. Where it fails to come, `NotLoaded` says so and lets the user try again. */
import { defineComponent, h, onUnmounted, shallowReactive, shallowRef, type Component } from 'vue'

/** Ends when what was just drawn is on the screen. A first request costs a slow phone as much as the picture itself, so it waits for this. */
export const painted = () => new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve)))

interface Wanted {
  again(): void
  /** Closes whatever waits for the code. */
  leave(): void
  tries: number
}
export const notLoaded = shallowReactive(new Set<Wanted>())

let retries = 0
/** Chromium remembers a file that failed, and names it in its refusal: under another address it is asked for anew. */
export const evenAfterFailure = <Code>(load: () => Promise<Code>): Promise<Code> =>
  load().catch(fault => {
    const file = /\S+\.(js|ts|vue)$/.exec(fault?.message)?.[0]
    if (!file?.startsWith(location.origin + '/')) throw fault
    return import(/* @vite-ignore */ `${file}?again=${++retries}`)
  })

/** Loads until it succeeds or the user gives up. What it returns gives up, too. */
export function insist<Code>(load: () => Promise<Code>, use: (code: Code) => void, leave = () => {}) {
  let wanted = true
  const own: Wanted = { again, leave: () => (giveUp(), leave()), tries: 0 }
  function giveUp() {
    wanted = false
    notLoaded.delete(own)
  }
  function again() {
    notLoaded.delete(own)
    own.tries++
    load().then(
      code => wanted && use(code),
      () => wanted && notLoaded.add(own),
    )
  }
  again()
  return giveUp
}

/** A component whose code is asked for when it is first drawn, and anew the next time if that has failed. */
export function loadedLater(load: () => Promise<any>, leave: () => void) {
  const loaded = shallowRef<Component>()
  const component = defineComponent(
    (_, { attrs }) => {
      if (!loaded.value)
        onUnmounted(
          insist(
            () => evenAfterFailure(load),
            code => (loaded.value = code.default ?? code),
            leave,
          ),
        )
      return () => loaded.value && h(loaded.value, attrs)
    },
    { inheritAttrs: false },
  )
  return { component, loaded }
}

// A style sheet that failed counts as loaded at the next try, so it is asked for again by hand.
const lostStyles: HTMLLinkElement[] = []
globalThis.addEventListener?.('error', ({ target }) => target instanceof HTMLLinkElement && lostStyles.push(target), true)

export function loadAgain() {
  for (const link of lostStyles.splice(0)) if (link.rel === 'stylesheet') link.replaceWith(link.cloneNode())
  for (const each of [...notLoaded]) each.again()
}
