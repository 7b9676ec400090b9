/** Lazy loading of code. When a load fails, `NotLoaded` says so and lets the user retry. */
import { computed, defineComponent, h, inject, onUnmounted, shallowReactive, shallowRef, type Component } from 'vue'
import { PAGE, top, type Page } from '.'

/** Resolves after the next paint. The first request waits for it: on a slow phone it costs as much time as the first render. */
export const painted = () => new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve)))

interface Wanted {
  again(): void
  /** Closes whatever waits for the code. */
  leave(): void
  tries: number
}
export const notLoaded = shallowReactive(new Set<Wanted>())
/** The code that is on its way, each with the page that is empty, or doesn't go on, until it comes. */
const onItsWay = shallowReactive(new Map<Wanted, Page | undefined>())
/** Whether the user waits for code. The question of `NotLoaded` comes first. */
export const awaitsCode = computed(() => !notLoaded.size && [...onItsWay.values()].includes(top.value))

let retries = 0
/** Chromium caches a failed import and names the file in its error, so the file is requested again with a cache-busting parameter. */
export const evenAfterFailure = <Code>(load: () => Promise<Code>): Promise<Code> =>
  load().catch(fault => {
    const file = /\S+\.(js|ts|vue)$/.exec(fault?.message)?.[0]
    if (!file?.startsWith(location.origin + '/')) throw fault
    return import(/* @vite-ignore */ `${file}?again=${++retries}`)
  })

/** Loads code, with retries by the user until it succeeds or they give up. Returns a function that cancels the load. */
export function insist<Code>(load: () => Promise<Code>, use: (code: Code) => void, leave = () => {}, page = top.value) {
  let wanted = true
  const own: Wanted = { again, leave: () => (giveUp(), leave()), tries: 0 }
  function giveUp() {
    wanted = false
    notLoaded.delete(own)
    onItsWay.delete(own)
  }
  function again() {
    notLoaded.delete(own)
    onItsWay.set(own, page)
    own.tries++
    load()
      .finally(() => onItsWay.delete(own))
      .then(
        code => wanted && use(code),
        () => wanted && notLoaded.add(own),
      )
  }
  again()
  return giveUp
}

/** A component whose code is loaded on its first render; after a failure it is requested again on the next mount. */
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
            inject<Page | undefined>(PAGE, top.value),
          ),
        )
      return () => loaded.value && h(loaded.value, attrs)
    },
    { inheritAttrs: false },
  )
  return { component, loaded }
}

// A stylesheet that failed counts as loaded on the next try, so it is requested again explicitly.
const lostStyles: HTMLLinkElement[] = []
globalThis.addEventListener?.('error', ({ target }) => target instanceof HTMLLinkElement && lostStyles.push(target), true)

export function loadAgain() {
  for (const link of lostStyles.splice(0)) if (link.rel === 'stylesheet') link.replaceWith(link.cloneNode())
  for (const each of [...notLoaded]) each.again()
}
