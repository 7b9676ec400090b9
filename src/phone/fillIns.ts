/** Polyfills for what the app uses and Chrome 84 or Safari 15 lacks. tsconfig.src.json makes the type check reject other newer APIs. */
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

// Declared here because the TypeScript lib with these two also declares toSorted and others, which have no polyfill.
declare global {
  interface Array<T> {
    findLast(test: (item: T, index: number, all: T[]) => unknown): T | undefined
    findLastIndex(test: (item: T, index: number, all: T[]) => unknown): number
  }
}
export {}
