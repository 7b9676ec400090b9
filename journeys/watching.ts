/** Runs in the browser: tracks the app's requests, and tells when it is idle. */
import { masks } from '../src/phone/messages'

export const server = {
  /** Counts the requests that were sent. */
  asked: 0,
  /** Changes each answer on its way to the app. */
  spoil: undefined as ((answer: unknown) => unknown) | undefined,
}

let asking = 0
const { fetch } = window
window.fetch = async (address, how) => {
  const isAsked = String(address).includes('/qvpaas/')
  const spoil = isAsked && server.spoil
  server.asked += Number(isAsked)
  asking++
  try {
    const answer = await fetch(address, how)
    return spoil ? new Response(JSON.stringify(spoil(await answer.json().catch(() => ({}))))) : answer
  } finally {
    asking--
  }
}

/** Resolves when the page is rendered and no request is pending. */
export async function settled() {
  const wait = (time: number) => new Promise(resolve => setTimeout(resolve, time))
  const drawn = () => [...document.querySelectorAll('.page')].some(page => page.checkVisibility())
  for (let calm = 0, tries = 0; calm < 3 && tries < 500; tries++) {
    await wait(15)
    calm = asking || masks.size || !drawn() ? 0 : calm + 1
  }
}
