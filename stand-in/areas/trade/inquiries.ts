/**
 * Price inquiries: a buyer asks for goods, suppliers quote until the deadline, the buyer marks whoever wins and publishes the result.
 *
 * At the first request, some are open and one is about to begin. To bring an inquiry's start or deadline forward, post its
 * PRICE_INQUIRY_BILLCODE to "inquiries/hurry.htm".
 */
import { dictionaries } from '../../dictionaries'
import { goods } from '../../goods'
import { list, open, step, type Area, type Operation } from '../../operations'
import { company, type User } from '../../people'
import { kind, refuse, type Row } from '../../records'
import { day, rows, soon } from '../../seeds'

const stages = dictionaries.get('trade/询价场次状态')!

const LINE = 'PNTREE_NAME PARTSNAME_NAME GOODS_MATERIAL GOODS_SPEC PRODUCTAREA_NAME GOODSCODE_CODE GOODS_METERING'
const AMOUNTS = 'GOODS_WEIGHT PARTSNAME_WEIGHTUNIT GOODS_NUM PARTSNAME_NUMUNIT GOODS_INPRICE'
const PLACE = ['PROVINCE', 'CITY', 'JURISDICTION'].map(part => `CONSIGNEE_${part} CONSIGNEE_${part}_CODE`).join(' ')

/** For each seeded inquiry: its start and end in minutes from now, its quotation type, and further fields. */
const plan: [starts: number, ends: number, type: string, more?: Row][] = [
  [-30, 600, '按单价', { lines: 2 }],
  [-30, 600, '按金额'],
  [-30, 600, '按固定价', { lines: 2 }],
  [2, 12, '按单价'],
  [-5, 6, '按单价'],
  [1440, 2880, '按单价', { STATUS: 0 }],
  [-60, 600, '按金额', { STATUS: 2 }],
]
const types = ['按单价', '按金额', '按固定价']

const named = (code: string, lines: Row[]) =>
  lines.map((line, at) => ({ ...line, PRICE_INQUIRY_BILLBATCH: `${code}-${at + 1}`, PRICE_INQUIRY_DETAIL_ID: `${code}${at + 1}` }))
const notice = (code: string) => `sample/询价公告${code}.pdf`
const resultNotice = (code: string) => `sample/询价结果公告${code}.pdf`

/** Not open yet, open for quotations, closed, or stopped by the buyer. */
function stage({ STATUS, DATA_PROMOTER_DATE, PR_DEN_DATE }: Row) {
  const now = soon()
  if (STATUS !== 1) return STATUS ? 3 : 0
  return now < DATA_PROMOTER_DATE ? 0 : now < PR_DEN_DATE ? 1 : 2
}

const inquiry = kind('询价场次', 'PRICE_INQUIRY_BILLCODE', 'buyer', {
  open: true,
  mark: 'XJ',
  states: '0:未提交 1:已提交 2:已中止',
  steps: [
    [0, 'save', 'buyer', 0],
    [0, 'submit', 'buyer', 1],
    [0, 'delete', 'buyer', null],
    [1, 'stop', 'buyer', 2],
  ],
  seeds: plan.length + 18,
  fields: `${PLACE} DATAS_CONSIGNEE DATAS_CONSIGNEE_PHONE DATAS_CONSIGNEE_ADDR PAYMENT_WAY`,
  also: 'PRICE_INQUIRY_ID=MID',
  more: (i, { PRICE_INQUIRY_BILLCODE: code }) => {
    const past = i - plan.length
    const [starts, ends, QUOTATION_TYPE, { lines = 1, ...more } = {}] = plan[i] ?? [
      -1440 * (past + 2),
      -1440 * (past + 1),
      types[past % 3]!,
    ]
    const ISBIDDING = past >= 0 && past % 3 ? 1 : 0
    const detailList: Row[] = rows(lines, `${LINE} ${AMOUNTS}`, i)
    return {
      parties: { buyer: i % 7 === 6 ? 'borrower' : 'buyer' },
      STATUS: 1,
      COMPANY_PROJECT_NAME: `${detailList[0]!.PARTSNAME_NAME}采购询价第${i + 1}期`,
      PR_INQUIRY_TYPE: '公开询价',
      QUOTATION_TYPE,
      DD_TYPE_TAKEDELIVERY: ['1', '1,3', '2,4'][i % 3],
      DD_TYPE_SETTLEMENT: ['到厂价', '出厂价', '平仓价'][i % 3],
      PR_INQUIRY_REMARK: i % 4 ? '' : '报价含税，以到厂过磅数量结算。',
      PRICE_INQUIRY_DATE: soon(starts - 90),
      DATA_PROMOTER_DATE: soon(starts),
      PR_DEN_DATE: soon(ends),
      SCONTRACT_DATE: day(Math.min(0, -past)),
      DOTPRICE_DATE: day(Math.min(0, -past)),
      ISBIDDING,
      INQUIRY_NOTICE_PATHURL: notice(code),
      INQUIRY_RESULT_PATHURL: ISBIDDING ? resultNotice(code) : '',
      ...(more.STATUS === 0 && { INQUIRY_NOTICE_PATHURL: '' }),
      ...more,
      // The buyer states a price only in a fixed-price inquiry.
      detailList: named(
        code,
        detailList.map(({ GOODS_INPRICE, ...line }) => (QUOTATION_TYPE === '按固定价' ? { ...line, GOODS_INPRICE } : line)),
      ),
    }
  },
  shown: (row, me) => {
    const at = stage(row)
    const IS_QUOTATION = quotation.all.some(each => isOf(row)(each) && each.parties.seller === me.company) ? 1 : 0
    const { PNTREE_NAME, PARTSNAME_NAME, GOODS_WEIGHT, PARTSNAME_WEIGHTUNIT } = row.detailList[0] ?? {}
    return {
      PNTREE_NAME,
      PARTSNAME_NAME,
      GOODS_WEIGHT,
      PARTSNAME_WEIGHTUNIT,
      callRecords: row.detailList,
      PRICE_INQUIRY_STATUS: at,
      PR_INQUIRY_STATE_CODE: at,
      PR_INQUIRY_STATE_NAME: stages.get(String(at)),
      STATUS_STR: row.STATUS ? '是' : '否',
      ISBIDDING_STR: row.ISBIDDING ? '是' : '否',
      IS_QUOTATION,
      COMPANY_QUOTATION_STATUS: IS_QUOTATION ? '已报价' : '未报价',
      quotationBtnFlag: at < 2 ? 0 : 1,
      CONSIGNEE_CITY_VIEW: row.CONSIGNEE_CITY,
    }
  },
})
inquiry.when(1, submitted => {
  submitted.PRICE_INQUIRY_DATE = soon()
  submitted.INQUIRY_NOTICE_PATHURL = notice(submitted.PRICE_INQUIRY_BILLCODE)
})

const isOf =
  ({ PRICE_INQUIRY_BILLCODE }: Row) =>
  (offer: Row) =>
    offer.PRICE_INQUIRY_BILLCODE === PRICE_INQUIRY_BILLCODE
const asked = (offer: Row) => inquiry.all.find(isOf(offer))!

/** What a supplier offers for one line of an inquiry. */
const quotation = kind('报价', 'QUOTATION_BILLCODE', 'seller buyer', {
  mark: 'BJ',
  also: 'MEMBER_NAME=CUSTOMER_NAME MEMBER_CODE=CUSTOMER_CODE',
  seeds: 38,
  more: i => {
    const quoted = inquiry.all.filter(row => stage(row) === 2 || (stage(row) === 1 && row.QUOTATION_TYPE === '按金额'))
    const row = quoted[Math.floor(i / 2)]!
    const line = row.detailList[0]
    const price = goods.find(good => good.GOODSCODE_CODE === line.GOODSCODE_CODE)!.price + (i % 2) * 5
    return {
      ...line,
      PRICE_INQUIRY_BILLCODE: row.PRICE_INQUIRY_BILLCODE,
      parties: { seller: ['seller', 'rival'][i % 2], buyer: row.parties.buyer },
      QUOTATION_DATE: soon(-i * 397),
      GOODS_INPRICE: price,
      GOODS_INMONEY: price * line.GOODS_WEIGHT,
      SELECTED_FLAG: row.ISBIDDING && i % 2 === 0 ? 1 : 0,
    }
  },
  shown: row => {
    const { COMPANY_PROJECT_NAME, PR_INQUIRY_TYPE, DATA_PROMOTER_DATE, PR_DEN_DATE, ISBIDDING, ...about } = asked(row)
    return {
      COMPANY_PROJECT_NAME,
      PR_INQUIRY_TYPE,
      DATA_PROMOTER_DATE,
      PR_DEN_DATE,
      PRICE_INQUIRY_STATUS: stage({ DATA_PROMOTER_DATE, PR_DEN_DATE, ...about }),
      QUOTATION_STATUS: !ISBIDDING ? 0 : row.SELECTED_FLAG ? 1 : 2,
      updateQuotationFlag: stage({ DATA_PROMOTER_DATE, PR_DEN_DATE, ...about }) === 1 ? 0 : 1,
    }
  },
})

/** An inquiry without a number is new, also when its record was copied from another. */
const save: Operation = ({ main, detailList }, me) => {
  if (!detailList?.length) refuse('请新增商品信息')
  const row = main.PRICE_INQUIRY_BILLCODE ? inquiry.do('save', inquiry.one(main, me), me, main) : inquiry.add(main, me)
  const unpublished = { ISBIDDING: 0, INQUIRY_NOTICE_PATHURL: '', INQUIRY_RESULT_PATHURL: '' }
  Object.assign(row, { ...unpublished, PR_INQUIRY_TYPE: '公开询价', SCONTRACT_DATE: day(), DOTPRICE_DATE: day() })
  row.detailList = named(row.PRICE_INQUIRY_BILLCODE, detailList)
  if (Number(main.STATUS) === 1) inquiry.do('submit', row, me)
}

function openFor(ask: Row, me: User) {
  const row = inquiry.read(ask, me)
  if (!company.read({ COMPANY_CODE: me.company }, me).COMPANY_ASSESS_TYPE.split(',').includes('GYS')) refuse('贵公司不是供应商')
  if (row.parties.buyer === me.company) refuse('不能对本企业的询价报价')
  if (stage(row) !== 1) refuse(stage(row) ? '询价已结束，不能报价' : '询价尚未开始，不能报价')
  return row
}

/** Another quotation of the same company takes the place of its last one. */
const quote: Operation = ({ mainData, detailList = [] }, me) => {
  const row = openFor(mainData, me)
  for (const { PRICE_INQUIRY_BILLBATCH } of row.detailList) {
    const offer = (detailList as Row[]).find(each => each.PRICE_INQUIRY_BILLBATCH === PRICE_INQUIRY_BILLBATCH)
    if (!(Number(offer?.GOODS_INMONEY) > 0)) refuse('报价金额必须大于0')
    const { PRICE_INQUIRY_BILLCODE } = row
    const sent = { ...offer, PRICE_INQUIRY_BILLCODE, QUOTATION_DATE: soon(), SELECTED_FLAG: 0 }
    const last = quotation.rows.find(each => isOf(row)(each) && isFor(PRICE_INQUIRY_BILLBATCH, me.company)(each))
    if (last) Object.assign(last, sent)
    else quotation.add(sent, me, row.parties)
  }
}
const isFor = (line: unknown, supplier: unknown) => (offer: Row) =>
  offer.PRICE_INQUIRY_BILLBATCH === line && offer.parties.seller === supplier

const form: Operation = (ask, me) => {
  const row = inquiry.read(ask, me)
  const detailList = row.detailList.map((line: Row) => {
    const own = quotation.all.find(isFor(line.PRICE_INQUIRY_BILLBATCH, me.company))
    return {
      ...line,
      QUOTATION_GOODS_INPRICE: own?.GOODS_INPRICE,
      QUOTATION_GOODS_INMONEY: own?.GOODS_INMONEY,
      QUOTATION_GOODS_TAXRATE: own?.GOODS_TAXRATE,
      QUOTATION_PRODUCTAREA_NAME: own?.PRODUCTAREA_NAME,
    }
  })
  return { ...inquiry.show(row, me), detailList, DB_TIME: soon() }
}

/** The buyer decides once nobody can quote any more. */
function undecided(ask: Row, me: User) {
  const row = inquiry.one(ask, me)
  if (row.parties.buyer !== me.company) refuse('您没有此操作的权限')
  if (stage(row) !== 2) refuse('询价尚未截止')
  return row.ISBIDDING ? refuse('询价结果已公布') : row
}
const mark: Operation = (ask, me) => {
  const row = undecided(ask, me)
  const offer = quotation.rows.find(each => isOf(row)(each) && isFor(ask.PRICE_INQUIRY_BILLBATCH, ask.COMPANY_CODE)(each))
  if (!offer) return refuse('报价不存在')
  offer.SELECTED_FLAG = ask.winFlag === 'true' ? 1 : 0
}
const report: Operation = (ask, me) => {
  const row = undecided(ask, me)
  if (!ask.winPrice?.SELECTED_FLAG) refuse('请先确认中选单位')
  Object.assign(row, { ISBIDDING: 1, INQUIRY_RESULT_PATHURL: resultNotice(row.PRICE_INQUIRY_BILLCODE) })
}

const isPublic = (row: Row) => row.STATUS > 0
const hall = list('data', inquiry, isPublic)
const forSuppliers = (row: Row, me: User) => isPublic(row) && row.parties.buyer !== me.company

export const inquiries: Area = {
  'comp/app/buyer/inquiry/getInquiryPage.htm': list('data', inquiry, 'buyer'),
  'comp/app/buyer/inquiry/getInquiryEdit.htm': ({ PRICE_INQUIRY_ID }, me) => {
    const { detailList, ...main } = inquiry.show(inquiry.read({ MID: PRICE_INQUIRY_ID }, me), me)
    return { main: [main], detail: detailList[0] }
  },
  'comp/app/buyer/inquiry/saveInquiry.htm': save,
  'comp/app/buyer/inquiry/deleteInquiry.htm': step(inquiry, 'delete'),
  'comp/app/buyer/inquiry/dealInquiry.htm': step(inquiry, ({ opt_type }) => (Number(opt_type) ? 'stop' : 'submit')),

  'comp/app/buyer/inquiry/getPriceRecord.htm': list('data', quotation, 'buyer'),
  'comp/app/buyer/inquiry/getInquiryResultPage.htm': list('data', inquiry, 'buyer', row => isPublic(row) && stage(row) > 1),
  'comp/app/buyer/inquiry/winConfirmDetail.htm': (ask, me) => {
    const row = inquiry.read(ask, me)
    const offers = quotation.all.filter(offer => isOf(row)(offer) && offer.parties.buyer === me.company)
    return { main: [inquiry.show(row, me)], detailList: offers.map(offer => quotation.show(offer, me)) }
  },
  'comp/app/buyer/inquiry/winConfirm.htm': mark,
  'comp/app/buyer/inquiry/result/report.htm': report,

  ...open({
    'comp/market/portal/trade/prInquiry/listdata.htm': ({ dateOrderFlag: SORT_ORDER, ...ask }, ...given) =>
      hall({ ...ask, SORT_ORDER, SORT: SORT_ORDER && 'PRICE_INQUIRY_DATE' }, ...given),
    'comp/market/portal/trade/prInquiry/notice.htm': (ask, me) => {
      const { INQUIRY_NOTICE_PATHURL, INQUIRY_RESULT_PATHURL } = inquiry.read(ask, me)
      return { INQUIRY_NOTICE_PATHURL, INQUIRY_RESULT_PATHURL }
    },
    'inquiries/hurry.htm': ({ seconds = 3, ...ask }, me) => {
      const row = inquiry.one(ask, me)
      row[stage(row) ? 'PR_DEN_DATE' : 'DATA_PROMOTER_DATE'] = soon(Number(seconds) / 60)
    },
  }),
  'comp/market/portal/trade/prInquiry/dataInfo.htm': form,
  'comp/market/portal/trade/quotation/createQuotation.htm': quote,
  'comp/app/seller/inquiry/getInquiryPage.htm': list('data', inquiry, forSuppliers),
  'comp/app/seller/inquiry/checkPrice.htm': (ask, me) => void openFor(ask, me),
  'comp/app/seller/inquiry/myprice.htm': list('data', quotation, 'seller'),
  'comp/app/seller/inquiry/noticePage.htm': list('data', inquiry, forSuppliers, row => stage(row) === 2),
}
