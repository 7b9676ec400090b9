/** What the app uses and Chrome 84 or Safari 15 lacks. tsconfig.src.json lets the type check refuse whatever else is newer. */
function fill(owner: object, name: string, value: unknown) {
  if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true })
}

function at(this: ArrayLike<unknown>, index: number) {
  return this[index < 0 ? this.length + index : index]
}
fill(Array.prototype, 'at', at)
fill(String.prototype, 'at', at)

type Test = (item: unknown, index: number, all: unknown[]) => unknown
fill(Array.prototype, 'findLastIndex', function (this: unknown[], test: Test) {
  let index = this.length - 1
  while (index >= 0 && !test(this[index], index, this)) index--
  return index
})
fill(Array.prototype, 'findLast', function (this: unknown[], test: Test) {
  return this[this.findLastIndex(test)]
})

fill(String.prototype, 'replaceAll', function (this: string, what: string | RegExp, by: string) {
  return this.replace(what instanceof RegExp ? what : new RegExp(String(what).replace(/[$()*+.?[\\\]^{|}]/g, '\\$&'), 'g'), by)
})

fill(Object, 'hasOwn', (owner: object, key: PropertyKey) => Object.prototype.hasOwnProperty.call(owner, key))

fill(AbortSignal, 'timeout', (time: number) => {
  const control = new AbortController()
  setTimeout(() => control.abort(), time)
  return control.signal
})

// The library that declares these two also declares toSorted and its kin, which are not filled in.
declare global {
  interface Array<T> {
    findLast(test: (item: T, index: number, all: T[]) => unknown): T | undefined
    findLastIndex(test: (item: T, index: number, all: T[]) => unknown): number
  }
}
export {}
