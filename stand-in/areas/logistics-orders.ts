/** The registers of logistics orders, price comparisons, goods sources and container rentals. */
import { addressOf } from '../files'
import { detail, list, type Area } from '../operations'
import type { Row } from '../records'
import { goodsSource, logisticsOrder } from './logistics-records'

/** The form sends its rows under other names than it reads them by. */
const asKept = ({ portList, containerList, ...order }: Row) => ({ ...order, gangkouList: portList, jizhuangList: containerList })

/** A picture, a document, and one whose address is lost. */
const attachments = (UPLOAD_DATE: string) => [
  { FILE_TYPE: 'image', FILE_NAME: '货物照片.png', FILE_SIZE: '286KB', UPLOAD_DATE, fileUrl: addressOf('sample/货物照片.png') },
  { FILE_TYPE: 'pdf', FILE_NAME: '质检报告.pdf', FILE_SIZE: '1.2MB', UPLOAD_DATE, fileUrl: addressOf('sample/质检报告.pdf') },
  { FILE_TYPE: 'xls', FILE_NAME: '发运计划.xls', FILE_SIZE: '38KB', UPLOAD_DATE },
]

export const logisticsOrders: Area = {
  'com.quorin.zod.lytmsxt.wx.orderList': list('data.page', logisticsOrder),
  'com.quorin.zod.lytmsxt.wx.orderDetail': detail('data.order', logisticsOrder),
  'com.quorin.zod.lytmsxt.wx.order.create': (ask, me) => void logisticsOrder.add({ DATA_SOURCE: '2', ...asKept(ask) }, me),

  'com.quorin.zod.lytmsxt.hy.fileList': (ask, me) => ({ fileList: attachments(goodsSource.read(ask, me).SUPPLY_DATE) }),
}
