/** Captcha images and PDF documents, generated on request. */
import { crc32, deflateSync } from 'node:zlib'

/** Escapes a value for HTML or SVG. */
export const plain = (value: unknown) => String(value ?? '').replace(/[&<>"']/g, sign => `&#${sign.charCodeAt(0)};`)

/** Bitmaps of the digits, 5 dots wide and 7 high: each base-32 character is one row. */
const dots = ['ehjlphe', '4c4444e', 'eh1248v', 'v2421he', '26aiv22', 'vgu11he', '68guhhe', 'v124888', 'ehhehhe', 'ehhf12c']

/** A captcha image. It is a PNG file because the app displays the bytes as PNG. */
export function codePicture(code: string) {
  // A digit takes 24 columns, 5 dots of 4 pixels plus a gap of 4, so a code of 4 digits gives a
  // width of 4 * 24 + 12 = 108.
  const [size, width, height] = [4, code.length * 24 + 12, 44]
  // Each row has one extra byte in front, the PNG filter type, hence width + 1. The fill makes the
  // background white.
  const pixels = Buffer.alloc((width + 1) * height, 0xff)
  // Filter type 0 means that the row holds plain pixel values; the 0xff from the fill is not a
  // valid type.
  for (let y = 0; y < height; y++) pixels[y * (width + 1)] = 0
  const fillDot = (left: number, top: number) => {
    // Here `left` counts from the filter byte, so it must be at least 1: the 9 passed below is
    // pixel column 8, which leaves margins of 8 on both sides.
    for (let y = top; y < top + size; y++) pixels.fill(0x40, y * (width + 1) + left, y * (width + 1) + left + size)
  }
  // The code must consist of digits, since any other character finds no bitmap and throws. The
  // highest of the five bits is the left dot: "e" is 14, or 01110, which fills the middle three.
  for (const [at, digit] of [...code].entries())
    for (const [line, row] of [...dots[Number(digit)]!].entries())
      for (let dot = 0; dot < 5; dot++) if ((parseInt(row, 32) >> (4 - dot)) & 1) fillDot(9 + at * 24 + dot * size, 8 + line * size)
  const number = (value: number) => Buffer.from([value >>> 24, value >>> 16, value >>> 8, value])
  const chunk = (name: string, data: Buffer) => {
    const body = Buffer.concat([Buffer.from(name), data])
    // The length counts the data alone, while the checksum also covers the name.
    return Buffer.concat([number(data.length), body, number(crc32(body))])
  }
  return Buffer.concat([
    Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]),
    chunk('IHDR', Buffer.concat([number(width), number(height), Buffer.from([8, 0, 0, 0, 0])])),
    chunk('IDAT', deflateSync(pixels)),
    chunk('IEND', Buffer.alloc(0)),
  ])
}

/** A one-page PDF that shows its title. */
export function paper(title: string) {
  // The font's encoding takes two bytes per character, so "A" becomes 0041. As hex, brackets in a
  // title need no escaping.
  const hex = [...title].map(letter => letter.charCodeAt(0).toString(16).padStart(4, '0')).join('')
  const text = `BT /F 24 Tf 72 740 Td <${hex}> Tj ET`
  // An object's number is its position in this list plus 1, and references such as "3 0 R" rely on
  // that, so the order must stay.
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F 5 0 R>>>>>>',
    `<</Length ${text.length}>>stream\n${text}\nendstream`,
    '<</Type/Font/Subtype/Type0/BaseFont/STSong-Light/Encoding/UniGB-UCS2-H/DescendantFonts[6 0 R]>>',
    '<</Type/Font/Subtype/CIDFontType0/BaseFont/STSong-Light/CIDSystemInfo<</Registry(Adobe)/Ordering(GB1)/Supplement 2>>/FontDescriptor 7 0 R>>',
    '<</Type/FontDescriptor/FontName/STSong-Light/Flags 6/FontBBox[-25 -254 1000 880]/ItalicAngle 0/Ascent 880/Descent -120/CapHeight 880/StemV 93>>',
  ]
  let file = '%PDF-1.4\n'
  // Offsets must be in bytes; `file.length` serves because the text is pure ASCII. Each entry must
  // be exactly 20 bytes long, so the space before the line break matters. The first object gives
  // 0000000009.
  const places = objects.map((object, i) => {
    const place = file.length
    file += `${i + 1} 0 obj${object}endobj\n`
    return String(place).padStart(10, '0') + ' 00000 n \n'
  })
  const size = objects.length + 1
  return `${file}xref\n0 ${size}\n0000000000 65535 f \n${places.join('')}trailer<</Size ${size}/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF`
}
