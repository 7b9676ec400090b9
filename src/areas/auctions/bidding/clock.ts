/**
 * The server's time as an offset from the phone's clock, which may be wrong but keeps running while the phone sleeps.
 *
 * Server times are truncated to seconds and delayed by the network, so the reading furthest ahead is the most accurate.
 * A reading further behind than latency and truncation can explain means that the phone's clock was changed.
 */
export function serverClock(phone = Date.now) {
  let ahead: number | undefined
  return {
    now: () => phone() + (ahead ?? 0),
    /** Takes a reading: `time` is the server's time, `asked` the phone's time when the request was sent. */
    hear(time: number, asked: number) {
      const heard = time - phone()
      if (ahead === undefined || heard > ahead || heard + 1000 + (phone() - asked) < ahead) ahead = heard
    },
  }
}
