/** Goods of the stock have a count and a weight. Who changes only one of them may have forgotten the other. */
import { exact, type Row } from '@/format'

/**
 * Names such goods in a line of text, to stand above the question before they are saved; '' if there are none. `count` is the key of a
 * line's count, and `former` gives the amounts with which a line came into the form. Bulk goods have no count.
 */
export function halfChanges(lines: Row[], count: 'GOODS_COUNT' | 'GOODS_NUM', former: (line: Row) => Row | undefined) {
  const found = lines.flatMap((line, at) => {
    const before = former(line)
    if (!before || !(line[count] > 0 && before[count] > 0)) return []
    const isChanged = (key: string) => !exact(line[key]).eq(exact(before[key]))
    const isRecounted = isChanged(count)
    if (isRecounted === isChanged('GOODS_WEIGHT') || !(line.GOODS_WEIGHT > 0)) return []
    return { line, number: at + 1, isRecounted }
  })
  const [first] = found
  if (!first) return ''
  const numbers = `第【${found.map(({ number }) => number).join('、')}】行物资只修改了`
  if (found.length > 1) return `${numbers}数量和重量中的一项，另一项未变。\n`
  const { line, isRecounted } = first
  return isRecounted
    ? `${numbers}数量，重量仍为${line.GOODS_WEIGHT}${line.PARTSNAME_WEIGHTUNIT ?? ''}。\n`
    : `${numbers}重量，数量仍为${line[count]}${line.PARTSNAME_NUMUNIT ?? ''}。\n`
}
