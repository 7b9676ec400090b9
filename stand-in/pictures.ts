/** A picture for any file name, drawn when it is asked for. The name says what it shows: "动力煤-2.png", "横幅-港口作业.png", "标志-澄运.png". */
import { plain } from './drawings'
import { motifs, placed, route, tick, type Motif } from './motifs'

/** The first match wins. */
const subjects: [fits: RegExp, motif: Motif][] = [
  // The services on the port's home stand side by side, so each has its own.
  [/^kefu_m$/, 'port'],
  [/^price_port_m$/, 'chart'],
  [/^time_m$/, 'lorry'],
  [/^parter_m$/, 'containers'],

  [/凭证|执照|证书|合同|报告|公告|通知|说明|zwrz/, 'paper'],
  [/avatar|头像/, 'person'],
  [/银行|bank/, 'bank'],
  [/金融|融资|保理|质押|贷|financ|lien/, 'coins'],
  [/焦炭|冶金焦|焦粉/, 'coke'],
  [/煤/, 'coal'],
  [/矿|铁精粉/, 'ore'],
  [/石灰|砂/, 'stone'],
  [/卷|线材/, 'coils'],
  [/板/, 'plates'],
  [/钢/, 'bars'],
  [/铝/, 'aluminium'],
  [/铜/, 'copper'],
  [/甲醇|化工|油/, 'drums'],
  [/尿素|水泥|粮/, 'sacks'],
  [/集装箱|jizhuangxiang|^P0[25]$/, 'containers'],
  [/港|码头|port|^P0[147]$/, 'port'],
  [/船|水路|水运|海运|航|chuanbo|ship|^P0[36]$/, 'ship'],
  [/铁路|铁运|班列|火车|联运|rail|mult/, 'train'],
  [/公路|汽运|车|物流|car_|wlfw/, 'lorry'],
  [/仓|库/, 'warehouse'],
  [/价格|行情|指数|jiage/, 'chart'],
]
/** Fallbacks for names that match no subject. */
const anything: Motif[] = ['port', 'train', 'containers', 'ship', 'warehouse', 'lorry', 'chart']
const afloat: Motif[] = ['ship', 'port']
const skies = ['#d3dbe4', '#dde3e8', '#d5e2ee', '#e4e1da']

/** A banner's subtitle and colour, by its title. */
const banners: Record<string, [words: string, hue: number]> = {
  煤炭交易: ['挂牌 · 竞价 · 询价', 214],
  港口作业: ['在线预报，进度随时看', 188],
  多式联运: ['公铁水联运，一单到底', 24],
}
/** The steps that the platform's two guides show. */
const guides: Record<string, string[]> = {
  jiaoyiliucheng: ['选择商品', '提交订单', '签订合同', '付款交收'],
  cangdanjiaoyi: ['浏览挂牌', '确认订单', '签约付款', '交割结算'],
}

const svg = (width: number, height: number, drawing: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" preserveAspectRatio="xMidYMid slice" font-family="sans-serif">${drawing}</svg>`
const text = (x: number, y: number, size: number, words: string, more = 'fill="#fff"') =>
  `<text x="${x}" y="${y}" font-size="${size}" ${more}>${plain(words)}</text>`

/** A hash of the name: always the same for one name, and different for names that are numbered consecutively. */
const numberOf = (name: string) => [...name].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 9973, 7)
const motifOf = (name: string) => subjects.find(([fits]) => fits.test(name))?.[1] ?? anything[numberOf(name) % anything.length]!

/** The motif is centred, so that a square crop shows all of it. */
function scene(name: string) {
  const motif = motifOf(name)
  const sky = `<path d="M0 0h750v400H0z" fill="${skies[numberOf(name) % skies.length]}"/>`
  const ground = `<path d="M0 290h750v110H0z" fill="${afloat.includes(motif) ? '#7fb0d6' : '#a6b0bb'}"/>`
  return svg(750, 400, sky + (motif === 'person' ? '' : ground) + placed(175, 0, 1, motifs[motif]))
}

function banner(title: string, name: string) {
  const [words, hue] = banners[title] ?? ['', 170 + (numberOf(name) % 70)]
  const light = `<linearGradient id="light"><stop stop-color="hsl(${hue} 72% 34%)"/><stop offset="1" stop-color="hsl(${hue} 70% 78%)"/></linearGradient>`
  const ground = '<path d="M0 0h750v300H0z" fill="url(#light)"/><path d="M0 238h750v62H0z" fill="#0002"/>'
  const lines = text(64, 132, 54, title, 'fill="#fff" font-weight="700"') + text(66, 184, 26, words)
  return svg(750, 300, light + ground + placed(390, 0, 0.8, motifs[motifOf(name)]) + lines)
}

function logo(company: string) {
  const ground = `<path d="M0 0h200v200H0z" fill="hsl(${(numberOf(company) * 47) % 360} 48% 40%)"/>`
  const ring = '<circle cx="100" cy="100" r="72" fill="none" stroke="#fff" stroke-width="5"/>'
  return svg(200, 200, ground + ring + text(100, 118, 50, company.slice(0, 2), 'fill="#fff" font-weight="700" text-anchor="middle"'))
}

function guide(steps: string[]) {
  const step = (words: string, i: number) =>
    `<circle cx="${105 + i * 180}" cy="66" r="32" fill="#006cd3"/>` +
    text(105 + i * 180, 77, 32, String(i + 1), 'fill="#fff" text-anchor="middle"') +
    text(105 + i * 180, 148, 30, words, 'fill="#333" text-anchor="middle"')
  return svg(750, 190, '<path d="M105 66h540" stroke="#b9d6f3" stroke-width="6"/>' + steps.map(step).join(''))
}

export function picture(path: string) {
  const name = path.replace(/^.*\/|\.\w+$/g, '')
  if (name === 'order_success') return svg(600, 400, placed(100, 0, 1, tick))
  if (Object.hasOwn(guides, name)) return guide(guides[name]!)
  if (name.startsWith('标志-')) return logo(name.slice(3))
  if (name.startsWith('横幅-')) return banner(name.slice(3), name)
  return name.includes('banner') ? banner('', name) : scene(name)
}

export const track = (vehicle: 'ship' | 'lorry') => svg(400, 460, route(vehicle))
