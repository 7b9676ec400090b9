/** The arithmetic of LineChart. */
export type Point = [x: number, y: number]

/** Returns undefined for an empty or non-numeric value, which leaves a gap in the line. */
export const toNumber = (value: unknown) => (value === null || value === '' || isNaN(Number(value)) ? undefined : Number(value))

/** About five round tick values for an axis that covers all values. */
export function marks(values: number[]): number[] {
  if (!values.length) return [0, 1]
  const [low, high] = [Math.min(...values), Math.max(...values)]
  const rough = (high - low || Math.abs(high) || 1) / 4
  const power = 10 ** Math.floor(Math.log10(rough))
  const step = power * [1, 2, 5, 10].find(part => part * power >= rough * 0.999)!
  const first = Math.floor(low / step)
  const last = Math.max(Math.ceil(high / step), first + 1)
  return Array.from({ length: last - first + 1 }, (_, i) => Number(((first + i) * step).toPrecision(12)))
}

/** Runs of points without a gap between them. */
export function runs(points: (Point | undefined)[]): Point[][] {
  const found: Point[][] = [[]]
  for (const point of points) {
    if (point) found.at(-1)!.push(point)
    else found.push([])
  }
  return found.filter(run => run.length)
}

/** A smooth line through all points that never swings above or below them. */
export function smooth(points: Point[]): string {
  const slopes = points.slice(1).map(([x, y], i) => (y - points[i]![1]) / (x - points[i]![0]))
  const slopeAt = (i: number) => {
    const [before = slopes[i] ?? 0, after = before] = [slopes[i - 1], slopes[i]]
    return before * after > 0 ? (2 * before * after) / (before + after) : 0
  }
  const write = (...numbers: number[]) => numbers.map(number => Number(number.toFixed(2))).join(' ')
  return points
    .map(([x, y], i) => {
      if (!i) return `M${write(x, y)}`
      const [x0, y0] = points[i - 1]!
      const third = (x - x0) / 3
      return `C${write(x0 + third, y0 + slopeAt(i - 1) * third, x - third, y - slopeAt(i) * third, x, y)}`
    })
    .join('')
}
