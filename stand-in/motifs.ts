/** The SVG motifs of the pictures. Each fills a 400 by 400 square and stands on ground that begins at y = 290. */

const box = (x: number, y: number, width: number, height: number, fill: string, round = 0) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${round}" fill="${fill}"/>`
/**
 * The drawing helpers return SVG text, and drawings are combined by joining it. What is joined
 * later is painted on top, so the order of the parts matters throughout.
 */
const shape = (path: string, fill: string) => `<path d="${path}" fill="${fill}"/>`
/**
 * The round caps reach half the line width beyond both ends of the path.
 */
const stroke = (path: string, colour: string, width: number) =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`
/**
 * `wide` and `high` are radii, so the oval is twice as large each way.
 */
const oval = (x: number, y: number, wide: number, high: number, fill: string) =>
  `<ellipse cx="${x}" cy="${y}" rx="${wide}" ry="${high}" fill="${fill}"/>`
const disc = (x: number, y: number, radius: number, fill: string) => oval(x, y, radius, radius, fill)
const times = (count: number, draw: (i: number) => string) => Array.from({ length: count }, (_, i) => draw(i)).join('')
/**
 * The scale applies inside the shift: the drawing's own origin lands at exactly x, y, whatever the
 * scale.
 */
export const placed = (x: number, y: number, scale: number, drawing: string) =>
  `<g transform="translate(${x} ${y}) scale(${scale})">${drawing}</g>`

/** Rows of things that lie on each other, the longest row below. */
const stacked = (rows: number[], wide: number, high: number, draw: (x: number, y: number, i: number) => string) =>
  rows.map((count, row) => times(count, i => draw(200 + (i - count / 2) * wide, 330 - (row + 1) * high, i + row * 2))).join('')

/**
 * The dark outline is painted first, and the lighter faces cover parts of it. Its foot is at y =
 * 335, below the line where the ground begins, so the heap seems to stand on the ground.
 */
const heap = (dark: string, middle: string, light: string) =>
  shape('M14 335 78 200l62-46 58-58 70 52 54 62 66 125z', dark) +
  shape('M78 200l62-46 58-58 22 92-66 50z', light) +
  shape('M198 96l70 52 54 62-42 58-60-80z', middle) +
  shape('M14 335 78 200l76 38-42 97z', middle)

/**
 * A lump is 78 wide and 66 high, more than the cell of 70 by 52 that `stacked` gives it for coke,
 * so neighbours overlap and leave no gaps. `i` varies the shade and the heights of the pores.
 */
const lump = (x: number, y: number, i: number) =>
  shape(`M${x - 2} ${y + 28}l20-32 38 2 20 30-14 34h-48z`, ['#4a4f57', '#5d636c', '#3c4148'][i % 3]!) +
  times(3, pore => disc(x + 22 + pore * 13, y + 18 + ((pore + i) % 3) * 12, 3.5, '#2a2e34'))

/**
 * The ovals go from the largest to the smallest, each covering the middle of the one before. The
 * end face reaches 46 beyond the box, so a coil is 176 wide in all.
 */
const coil = (x: number, y: number) =>
  box(x, y, 130, 150, '#78838f', 16) +
  oval(x + 130, y + 75, 46, 75, '#b4bdc8') +
  oval(x + 130, y + 75, 32, 55, '#98a3af') +
  oval(x + 130, y + 75, 17, 32, '#424b56')
/**
 * Five bars form a row, and each further row is moved 13 to the right and 24 up, into the gaps of
 * the row below. Bar 7 starts at x = 62 + 2 * 27 + 13 = 129, y = 288.
 */
const bar = (i: number) => stroke(`M${62 + (i % 5) * 27 + Math.floor(i / 5) * 13} ${312 - Math.floor(i / 5) * 24}l170-120`, '#6b7683', 23)
/**
 * Repeats the start point of `bar`, so both formulas must change together or the end faces leave
 * their bars.
 */
const barEnd = (i: number) => disc(62 + (i % 5) * 27 + Math.floor(i / 5) * 13, 312 - Math.floor(i / 5) * 24, 12, '#c2cad3')
/**
 * The first shape is the front and right edge, 16 thick; the second is the upper face. Plates lie
 * 26 apart, so they must be drawn from the lowest up for each to cover the one beneath.
 */
const plate = (i: number) =>
  shape(`M40 ${312 - i * 26}h230l90-70v16l-90 70H40z`, '#5f6a77') + shape(`M40 ${312 - i * 26}l90-70h230l-90 70z`, '#a9b3bf')
/**
 * Each ingot is a front face with a narrower top above it. The lowest row of three starts at x =
 * 200 - 1.5 * 112 = 32, which centres the stack on 200.
 */
const ingots = (face: string, top: string) =>
  stacked(
    [3, 2, 1],
    112,
    62,
    (x, y) => shape(`M${x + 2} ${y + 60}l14-44h80l14 44z`, face) + shape(`M${x + 16} ${y + 16}l10-16h60l10 16z`, top),
  )
/**
 * The hoops are 88 wide against 82 for the body, so they stand out by 3 on each side.
 */
const drum = (x: number, y: number) =>
  box(x + 5, y + 2, 82, 110, '#2f6fb3', 8) + times(2, i => box(x + 2, y + 32 + i * 42, 88, 7, '#24568c', 3))

const paints = ['#d9663d', '#2f78c4', '#e2ad3b', '#3c9a83']
/**
 * The body leaves 4 free in a cell of 110 by 60, which shows as a gap between stacked containers.
 * The ribs are a transparent black, so one value darkens whichever paint `i` selects.
 */
const container = (x: number, y: number, i: number) =>
  box(x + 2, y + 2, 106, 56, paints[i % 4]!, 3) + times(7, rib => box(x + 12 + rib * 13.5, y + 10, 4, 40, '#0002'))
const wheel = (x: number, y: number, radius: number) => disc(x, y, radius, '#2b3038') + disc(x, y, radius * 0.42, '#c2cad3')

/**
 * The containers end at about y = 250, where the hull begins: 212 + 58 * 0.65 = 249.7. This must
 * be defined before `motifs`, which uses it twice, once at a smaller scale for the port.
 */
const ship =
  times(5, i => placed(118 + (i % 3) * 72, 212 - Math.floor(i / 3) * 38, 0.65, container(0, 0, i))) +
  box(68, 132, 14, 32, '#d9663d') +
  box(52, 160, 58, 92, '#fff', 4) +
  box(60, 174, 42, 12, '#3d5875') +
  shape('M26 250h304l50-16-44 82H52z', '#23405f') +
  shape('M46 300h299l-9 16H52z', '#c2503a') +
  stroke('M40 346h70m50 14h90m40-16h70', '#fff8', 5)

/**
 * These strings are built once, when the module loads, so the helpers above must already exist by
 * then. `person` is the exception to the ground line, since its shoulders run down to the lower
 * edge at y = 400.
 */
export const motifs = {
  coal: heap('#24282e', '#30353d', '#41474f'),
  coke: stacked([5, 4, 3, 2], 70, 52, (x, y, i) => lump(x, y - 6, i)),
  ore: heap('#6e3b2b', '#874a35', '#a3614a'),
  stone: heap('#97938a', '#aeaaa0', '#c9c5bb'),
  coils: coil(34, 140) + coil(176, 180),
  bars: times(14, i => bar(i) + barEnd(i)),
  plates: times(5, plate),
  aluminium: ingots('#96a1ad', '#eef1f5'),
  copper: ingots('#b5673a', '#e39a68'),
  drums: stacked([3, 2], 94, 112, drum),
  sacks: stacked([3, 2, 1], 114, 58, (x, y) => box(x + 2, y + 2, 110, 56, '#f3eee0', 22) + box(x + 40, y + 2, 34, 56, '#5b9c78')),
  containers: stacked([3, 3, 2], 110, 60, container),
  ship,
  port:
    placed(140, 130, 0.64, ship) +
    box(0, 280, 150, 56, '#7d8894') +
    stroke('M44 278V110m64 168V110M44 200h64l-64 78M18 112h300M76 52l-50 60m50-60 190 60M76 52v60', '#d9663d', 9) +
    stroke('M254 116v50', '#424b56', 3) +
    placed(226, 164, 0.5, container(0, 0, 1)),
  train:
    shape('M34 216l36-34 30 14 34-22 48 42z', '#24282e') +
    shape('M22 214h172l-8 78H30z', '#874a35') +
    box(184, 276, 26, 8, '#2b3038') +
    shape('M206 172h136l36 62v58H206z', '#2f78c4') +
    shape('M306 188h28l24 42h-52z', '#dcebf8') +
    box(206, 252, 172, 10, '#fff') +
    [56, 96, 158, 240, 282, 344].map(x => wheel(x, 302, 17)).join('') +
    box(0, 319, 400, 7, '#5f6a77'),
  lorry:
    placed(26, 154, 2.15, container(0, 0, 0)) +
    box(28, 280, 330, 16, '#424b56') +
    shape('M272 184h66l36 56v56H272z', '#2f78c4') +
    shape('M296 198h34l26 42h-60z', '#dcebf8') +
    [78, 136, 322].map(x => wheel(x, 302, 26)).join(''),
  warehouse:
    shape('M44 326V180l156-70 156 70v146z', '#f4f6f8') +
    stroke('M30 184l170-78 170 78', '#2f78c4', 16) +
    box(126, 206, 148, 120, '#5f6a77') +
    stacked([2, 1], 48, 42, (x, y) => box(x + 2, y - 3, 44, 40, '#e2ad3b')),
  bank:
    shape('M56 166 200 84l144 82z', '#2f78c4') +
    times(4, i => box(88 + i * 64, 176, 32, 118, '#fff')) +
    box(66, 292, 268, 16, '#2f78c4') +
    box(48, 312, 304, 18, '#23405f'),
  coins:
    [3, 5, 7]
      .map((count, pile) => times(count, i => box(166 + pile * 68, 306 - i * 26, 62, 22, i % 2 ? '#e2ad3b' : '#d19722', 8)))
      .join('') +
    disc(104, 252, 76, '#d19722') +
    disc(104, 252, 62, '#f0c557') +
    stroke('M80 216l24 32 24-32m-24 32v44m-24-42h48m-48 20h48', '#9a6a0c', 9),
  chart:
    [60, 100, 84, 150].map((high, i) => box(64 + i * 72, 326 - high, 54, high, '#2f78c4', 4)).join('') +
    stroke('M78 214l84-50 66 24 92-84m-40 0h40v40', '#d9663d', 11),
  paper:
    box(96, 56, 208, 280, '#fff', 8) +
    box(146, 90, 108, 14, '#5f6a77', 4) +
    times(5, i => box(124, 134 + i * 28, i === 4 ? 70 : 152, 8, '#c2cad3', 4)) +
    disc(250, 280, 32, '#cb2822') +
    disc(250, 280, 27, '#fff') +
    disc(250, 280, 9, '#cb2822'),
  person: disc(200, 160, 66, '#fff') + shape('M70 400c0-200 260-200 260 0z', '#fff'),
}
/**
 * Taken from the keys, so a motif added above becomes a valid name without a change here.
 */
export type Motif = keyof typeof motifs

export const tick = disc(200, 200, 170, '#e3f5ec') + disc(200, 200, 124, '#1a9660') + stroke('M142 204l42 42 78-86', '#fff', 22)

/** A route from 起 to 终 on a map of 400 by 460, with the vehicle two thirds along it. */
export function route(vehicle: 'ship' | 'lorry') {
  // The ground must come first in the result, since it covers the full 400 by 460 and would hide
  // whatever was painted before it.
  const ground =
    vehicle === 'ship'
      ? box(0, 0, 400, 460, '#cfe5f6') + shape('M0 0h190l-30 50-84 24 14 70 56 30-30 70 22 80-52 60 10 76H0z', '#eef0e6')
      : box(0, 0, 400, 460, '#eef0e6') +
        stroke('M0 330q120-60 210 0t190-40', '#cfe5f6', 16) +
        stroke('M0 120l400 50M250 0l40 460M0 420l400-30M60 0 30 460', '#fff', 7)
  // `text-anchor` centres the word only horizontally; the 5 added to y lowers the baseline so that
  // the word sits near the middle of the disc.
  const end = (x: number, y: number, word: string, fill: string) =>
    disc(x, y, 16, fill) + `<text x="${x}" y="${y + 5}" font-size="15" fill="#fff" text-anchor="middle">${word}</text>`
  // The solid and the dotted curve meet at 262, 280, where the vehicle's disc hides the joint;
  // moving the vehicle means changing both paths, both discs and the placement. At scale 0.15 the
  // motif is 60 wide, so x = 232 centres it on 262. The group passes the dash pattern on, as
  // `stroke` has no parameter for it, and with the round caps each dash becomes a dot about 7
  // long.
  return (
    ground +
    stroke('M96 84C230 90 290 180 262 280', '#006cd3', 5) +
    `<g stroke-dasharray="2 11">${stroke('M262 280C244 344 180 386 106 392', '#006cd3', 5)}</g>` +
    end(96, 84, '起', '#1a9660') +
    end(106, 392, '终', '#cb2822') +
    disc(262, 280, 38, '#006cd3') +
    disc(262, 280, 35, '#e8f1fb') +
    placed(232, 245, 0.15, motifs[vehicle])
  )
}
