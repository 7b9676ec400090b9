/** What the finance home shows without asking the server. Its pictures lie with the platform's static files. */

export const SUPERVISED_WAREHOUSES = [
  ...['澄州港', '临江港', '海泰港', '青屿港', '北湾港', '望潮港'].map((name, at) => ({ name, picture: `supervised_port${at + 1}.jpg` })),
  { name: '临澄物流园', picture: 'supervised_park.jpg' },
  { name: '澄港仓储', picture: 'supervised_company1.jpg' },
  { name: '澄运物流', picture: 'supervised_company2.jpg' },
]

export const BANK_PICTURES = ['finance_goods_bank1.png', 'finance_goods_bank2.png']

export const INTRODUCTION =
  '澜岳云达仓单业务依托平台“一单制”交易体系，贯通交易、物流、仓储数据，对仓单及在库货物实时监管，对货物出入库统一管理，' +
  '提供全链条的供应链服务，详情请见澜岳云达官网。业务包含仓单全生命周期管理、智能风险预警、多场景供应链服务、仓单交易市场四大核心模块，' +
  '帮助大宗商品贸易企业实现仓储更透明、资金周转更快、产业链协作更紧密。'
