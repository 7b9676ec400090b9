/**
 * The server's time, told by the phone's clock: that one may be wrong, but it runs on while the phone sleeps.
 *
 * What the server tells is cut to whole seconds and has travelled, so of several readings the one furthest ahead is the truest.
 * One that lies further behind than its way and the cut explain means that the phone's clock was set.
 */
export function serverClock(phone = Date.now) {
  let ahead: number | undefined
  return {
    now: () => phone() + (ahead ?? 0),
    /** The server's time, and the phone's when it was asked. */
    hear(time: number, asked: number) {
      const heard = time - phone()
      if (ahead === undefined || heard > ahead || heard + 1000 + (phone() - asked) < ahead) ahead = heard
    },
  }
}
