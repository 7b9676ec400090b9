/** Compares "1.10.0" with "1.9.0" number by number; what is missing counts as 0. */
export function isNewer(version: unknown, than: string) {
  const parts = (text: unknown) =>
    String(text ?? '')
      .split('.')
      .map(part => parseInt(part) || 0)
  const [one, other] = [parts(version), parts(than)]
  for (let i = 0; i < Math.max(one.length, other.length); i++) {
    const difference = (one[i] ?? 0) - (other[i] ?? 0)
    if (difference) return difference > 0
  }
  return false
}
