/**
 * Returns a function that gives the milliseconds since now. The phone's clock may be set back, and the browser's own counter may rest
 * while the phone sleeps, so the one that says more is right.
 */
export function stopwatch() {
  const [time, count] = [Date.now(), performance.now()]
  return () => Math.max(Date.now() - time, performance.now() - count)
}
