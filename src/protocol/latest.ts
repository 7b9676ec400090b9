/**
 * For requests of which only the latest answer counts. With `const begin = latestOnly()`, each request starts with
 * `const isLatest = begin()`, and its answer is dropped unless `isLatest()`. `begin(row)` tracks each row separately.
 */
export function latestOnly() {
  const latest = new WeakMap<object, symbol>()
  return (subject: object = latest) => {
    const own = Symbol()
    latest.set(subject, own)
    return () => latest.get(subject) === own
  }
}
