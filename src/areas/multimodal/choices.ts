/** The portal's fixed choices. Most are sent to the server by name; a code is sent only where one is defined. */
import { choicesFrom, type Choice } from '@/ui'

/** Choices whose code is their own word. */
export const worded = (...names: string[]): Choice[] => names.map(name => ({ name, code: name }))

/** ROUTE_TYPE */
export const [BULK, BOXED] = ['0', '1']

export const MODES = ['多式联运', '公路运输', '水路运输', '铁路运输']
export const ROUTE_TERMS = ['港到港', '港到门', '门到港', '门到门']

export const [BOX_BUSINESS, BULK_BUSINESS] = ['集装箱业务', '散货业务']

export const units = worded('件', '吨')
export const boxTypes = worded('20GP', '40GP', '40HQ')
export const boxOwners = choicesFrom({ 中铁箱: '0', 客户自备箱: '1', 船公司箱: '2', 自有箱: '3' })
export const transportMethods = choicesFrom({ 快递: '10', 空运: '70', 水路运输: '50', 铁路运输: '60', 多式联运: '80', 公路运输: '5' })
