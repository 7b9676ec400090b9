/** The content of the logistics services page; a string is a paragraph. Figures and place names are left for the operator to add. */
export type Block = string | { heading: string } | { picture: string; caption?: string; low?: boolean }

/**
 * Each pair holds a picture number and the ordinal for the caption: `['5', '二']` becomes
 * wlfw_m_3_5.png with the caption 港口物流园（二）. The first and fifth parks share picture 4, so the
 * caption tells the parks apart and the picture name does not.
 */
const parks = [
  ['4', '一'],
  ['5', '二'],
  ['6', '三'],
  ['7', '四'],
  ['4', '五'],
  ['9', '六'],
].map(([number, place]) => ({ picture: `wlfw_m_3_${number}.png`, caption: `港口物流园（${place}）` }))

/**
 * Blocks carry no tag, so a reader tells them apart by shape: a plain string first, then an object
 * with `heading` or one with `picture`. A new kind of block needs a property of its own to stay
 * distinguishable. The park pictures are spread into their section as ordinary blocks, right after
 * the paragraph on port services.
 */
export const services: { title: string; blocks: Block[] }[] = [
  {
    title: '内河航线',
    blocks: [
      { heading: '内河航线' },
      '东西通道：依托横贯腹地的干线铁路与沿江、沿河航道，连接西部产区与东部港口。',
      '南北通道：依托南北铁路干线、运河航道与海进江航线，贯通北方港口与沿江市场。',
      '以集团港口为枢纽，与沿线港口合作开通集装箱航线和散货航线，联通沿线省市。各条路线的运输时效，请见“精品路线”。',
      { picture: 'wlfw_m_1.png' },
    ],
  },
  {
    title: '国际航线',
    blocks: [
      { heading: '国际航线' },
      '内陆腹地的货物经港口集结，衔接通往中亚、欧洲的铁路班列，形成连续的国际物流通道。',
      '向西，去程运出出口货物，回程运入进口货物。',
      '向北，货物经运河直达北方港口，再转运至海外市场。',
      '港口具备口岸功能，设有海关监管作业场所，铁路与海运可在港内直接换装。',
      '国际航线通达沿线国家。',
      { picture: 'wlfw_m_2.png' },
    ],
  },
  {
    title: '多式联运',
    blocks: [
      { heading: '公铁水联运' },
      '公路负责两端集散，铁路与水路承担干线运输，按货物、时效和成本为客户组合运输方案。',
      '一站式委托、一单到底、全程负责：客户只需下单一次，换装、中转与结算均由平台衔接。',
      { picture: 'wlfw_m_3_1.png', low: true },
      { picture: 'wlfw_m_3_2.png', low: true },
      { picture: 'wlfw_m_3_3.png' },
      { heading: '港口服务' },
      '临澄能源持续投资港口与临港物流园，提供装卸、堆存、加工与中转服务。',
      ...parks,
    ],
  },
  {
    title: '澜岳云达平台',
    blocks: [
      { heading: '澜岳云达平台' },
      '平台全天候免费开放。货主一键下单，平台为货物匹配车辆、船舶与仓库，实现门到门送达。',
      { picture: 'wlfw_m_4.png', low: true },
    ],
  },
  {
    title: '金融服务',
    blocks: [
      { heading: '金融服务' },
      '仓单融资把企业的库存、资金方的资金与集团的监管连在一起，让在库货物成为可用的信用。',
      { picture: 'wlfw_m_5.png', low: true },
      '对企业：盘活库存，缓解资金压力。',
      '对银行：货权清晰，风险可控。',
      '对集团：延伸服务，带动港口与物流业务。',
      '对社会：提高流通效率，服务实体经济。',
      '多方协同，共同受益。',
    ],
  },
]
