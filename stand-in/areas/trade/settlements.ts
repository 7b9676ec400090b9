/**
 * What follows a delivery: its seller settles it, both sides confirm, its buyer asks for an invoice. What they register is looked at by
 * the platform's office; only then is there a settlement or an invoice.
 */
import { sixPlaces, total } from '../../figures'
import { urlOfFile } from '../../files'
import { apart, list, open, pageOf, put, top, type Area, type Operation } from '../../operations'
import { anyoneOf, type User } from '../../people'
import { companyName, having, kind, office, refuse, take, type Row } from '../../records'
import { day, soon, value } from '../../seeds'
import { batches, delivery, invoice, priced, settlement } from './orders'
import { remittance } from './payments'
import { NUMBERS } from './trade-hall'

/** Bills take the order, the parties and the goods from those before them. */
const after = ({ parties, callRecords, ...bill }: Row) => ({ ...take(NUMBERS, bill), callRecords, parties: { ...parties } })

/**
 * The two contract codes are crossed on purpose in the aliases: CONTRACT_BILLCODE shows
 * SCONTRACT_OTHERCODE and the other way round. The list of unsettled deliveries crosses them in
 * the same way.
 */
const registration = kind('结算登记', 'SETTLEMENT_CODE', 'seller buyer', {
  mark: 'JSDJ',
  state: 'PROCESS_STATUS',
  states: '5:处理中 10:已处理',
  steps: [[5, 'handle', 'office', 10]],
  seeds: 10,
  also: 'CONTRACT_BILLCODE=SCONTRACT_OTHERCODE CONTRACT_OTHERCODE=SCONTRACT_BILLCODE',
  // Number is needed because the text '0' would count as true. Line codes are numbered by position
  // from 1, so the second line of a registration ends in -2.
  shown: ({ DD_LAST_SETTLE, callRecords, FILE_PATH, SETTLEMENT_CODE }) => ({
    SETTLEMENT_WEIGHT: total(callRecords, 'GOODS_WEIGHT'),
    DD_LAST_SETTLE_NAME: Number(DD_LAST_SETTLE) ? '是' : '否',
    CERTIFICATE_PATH: FILE_PATH && urlOfFile(FILE_PATH),
    detailList: callRecords.map((line: Row, at: number) => ({ ...line, SETTLEMENT_BILLBATCH: `${SETTLEMENT_CODE}-${at + 1}` })),
  }),
  // One for each seeded settlement, plus a last one that the office has not handled yet.
  more: i => {
    const bill = settlement.all[i]
    if (bill)
      return {
        ...after(bill),
        PROCESS_STATUS: 10,
        SETTLE_DATE: bill.DOTPRICE_DATE,
        FILE_PATH: `sample/结算凭证${i + 1}.png`,
        DD_LAST_SETTLE: i % 2,
        CONFIRM_DATE: soon((i - 13) * 1440),
        CONFIRM_PERSON: '数量与签收单一致',
      }
    // The last seed rests on the eighth delivery with STATUS 1, which must exist.
    const arrived = delivery.all.filter(having('STATUS', 1))[7]!
    // Registers a fifth of each line, so 100 gives 20 and leaves 80 to be settled. The line is
    // priced after its weight is cut, so that its money matches the smaller weight.
    const callRecords = batches(arrived).map(line => priced({ ...line, GOODS_WEIGHT: line.GOODS_WEIGHT / 5 }))
    return { ...after({ ...arrived, callRecords }), PROCESS_STATUS: 5, SETTLE_DATE: day(-1), DD_LAST_SETTLE: 0 }
  },
})
// Handling is what creates the settlement. It copies the registered lines and order numbers, adds
// up weight and money from those lines, and turns SETTLE_DATE into DOTPRICE_DATE.
registration.when(10, (row, me) => {
  Object.assign(row, { CONFIRM_DATE: soon(), CONFIRM_PERSON: '数量与签收单一致' })
  const sums = { GOODS_WEIGHT: total(row.callRecords, 'GOODS_WEIGHT'), GOODS_INMONEY: total(row.callRecords, 'GOODS_INMONEY') }
  settlement.add({ ...after(row), ...sums, DOTPRICE_DATE: row.SETTLE_DATE }, me, row.parties)
})

/** The goods of a delivery with what has been registered of each. */
function linesOf(bill: Row): Row[] {
  // Pending and handled registrations both count, so a weight is taken as soon as the seller
  // registers it, before the office has looked at it.
  const registered = registration.all.flatMap(({ callRecords }) => callRecords as Row[])
  // A line of 100 with registrations of 30 and 20 gets DATA_BWEIGHT 50, left 50 and UPDATE_VERSION
  // 3. With none it has version 1 and its full weight left.
  return batches(bill).map(line => {
    const own = registered.filter(having('DELIVERY_BILLBATCH', line.DELIVERY_BILLBATCH))
    const DATA_BWEIGHT = total(own, 'GOODS_WEIGHT')
    // Each registration makes a new version of the line.
    return { ...line, UPDATE_VERSION: own.length + 1, DATA_BWEIGHT, left: sixPlaces(line.GOODS_WEIGHT - DATA_BWEIGHT) }
  })
}
const unsettled: Operation = (ask, me) => {
  // SETTLED is set when the seller closes a delivery by hand. That takes it off this list even if
  // some weight was never registered.
  const mine = delivery.all.filter(row => row.parties.seller === me.company && row.STATUS === 1 && !row.SETTLED)
  const rows = mine.map(row => {
    const DETAIL_DATAS = linesOf(row)
    // Joins the three levels of an address: START reads STARTAREA_PROVINCE, STARTAREA_CITY and
    // STARTAREA_JURISDICTION. A missing level becomes an empty string so that the word undefined
    // is not shown.
    const place = (side: string) => ['PROVINCE', 'CITY', 'JURISDICTION'].map(level => row[`${side}AREA_${level}`] ?? '').join('')
    return {
      ...delivery.show(row, me),
      DELIVERY_BILLCODE: row.BUS_BILLCODE,
      DELIVERY_WEIGH: row.GOODS_WEIGHT,
      DELIVERY_DATE: row.BUS_DATE,
      CONTRACT_BILLCODE: row.SCONTRACT_OTHERCODE,
      CONTRACT_OTHERCODE: row.SCONTRACT_BILLCODE,
      CUSTOMER_CONFIRM: '已签收',
      START_ADDR: place('START'),
      END_ADDR: place('DESTIN'),
      DETAIL_DATAS,
      DIF: total(DETAIL_DATAS, 'left'),
    }
  })
  // A delivery leaves the list once its lines have nothing left in total.
  const unsettled = rows.filter(({ DIF }) => DIF > 0)
  return top(pageOf(ask, me, unsettled))
}

/** The seller's delivery, unless it has changed since the app read it. */
function sold({ DELIVERY_BILLCODE, UPDATE_VERSION }: Row, me: User) {
  // The version is part of the lookup, so a copy the app read before a change no longer matches.
  const row = delivery.one({ BUS_BILLCODE: DELIVERY_BILLCODE, UPDATE_VERSION }, me)
  // The buyer is a party to the delivery as well, so finding it is not enough: only the seller may
  // go on.
  return row.parties.seller === me.company ? row : refuse('您没有此操作的权限')
}
/**
 * Every line is checked before anything is added, so a refusal at any line leaves no registration
 * behind.
 */
const settle: Operation = ({ mainData, detailData = [] }, me) => {
  if (!mainData?.SETTLE_DATE || !mainData.FILE_PATH) refuse('请填写结算日期并上传结算凭证')
  const callRecords: Row[] = detailData.map((sent: Row) => {
    const line = linesOf(sold(sent, me)).find(having('DELIVERY_BILLBATCH', sent.DELIVERY_BILLBATCH)) ?? refuse('发货明细不存在')
    // linesOf derives this version from the number of registrations. If the app read version 1 and
    // another registration came in since, the line is now at 2 and the request is refused.
    if (Number(sent.DETAIL_UPDATE_VERSION) !== line.UPDATE_VERSION) refuse('数据已被修改，请刷新后重试')
    const GOODS_WEIGHT = Number(sent.GOODS_WEIGHT)
    // Written as a negated range so that NaN is refused as well. Zero is allowed, since one of
    // several lines may be left out this time.
    if (!(GOODS_WEIGHT >= 0 && GOODS_WEIGHT <= line.left)) refuse('本次结算量不可大于未登记结算量')
    return priced({ ...line, GOODS_WEIGHT })
  })
  // Refuses all-zero weights and also an empty list, which the next line depends on when it reads
  // detailData[0].
  if (!total(callRecords, 'GOODS_WEIGHT')) refuse('请填写本次结算量')
  const bill = sold(detailData[0], me)
  // The order numbers follow mainData in the spread, so those of the stored delivery win over any
  // that were sent.
  registration.add({ ...mainData, ...take(NUMBERS, bill), callRecords }, me, bill.parties)
}

/** In these lists CUSTOMER_CONFIRM holds the label; in an order's detail it holds the code. */
const settlementList =
  (place: string, side: string): Operation =>
  (ask, me) => {
    // The side is compared with the caller's company, so a company that both buys and sells sees
    // each settlement only in the list for its role.
    const mine = settlement.all.filter(row => row.parties[side] === me.company).map(row => settlement.show(row, me))
    const rows = mine.map(row => ({ ...row, CUSTOMER_CONFIRM: row.CUSTOMER_CONFIRM_STR }))
    return put(place, pageOf(ask, me, rows))
  }
const confirm: Operation = (ask, me) => {
  const row = settlement.do('confirm', settlement.one(ask, me), me)
  // Confirmations are kept per company. Spreading the old ones first preserves the other side's
  // entry when the second party confirms.
  row.confirmed = { ...row.confirmed, [me.company]: { CONFIRM_PERSON: me.name, CONFIRM_DATE: soon() } }
}

/** A buyer's invoice request. It covers settlement lines, each of which can be requested only once. */
const request = kind('开票申请', 'INVOICE_APPLY_CODE', 'buyer seller', {
  mark: 'KPSQ',
  state: 'DEAL_STATUS',
  states: '5:待处理 10:已处理 15:已驳回',
  steps: [
    [5, 'handle', 'office', 10],
    [5, 'reject', 'office', 15],
  ],
  seeds: 4,
  fields:
    'INVOICE_TYPE TAX_NUMBER BANK_ACCOUNT BANK_NAME RECEIVE_LXR RECEIVE_LXRTEL RECEIVE_EMAIL RECEIVE_PROVINCE_NAME RECEIVE_CITY_NAME ' +
    'RECEIVE_ADDRESS REMARK',
  // Weight, money and line codes are worked out from callRecords on each showing. REL_CODE and
  // SETTLEMENT_CODE point back to the settlement line and its settlement.
  shown: ({ callRecords, INVOICE_APPLY_CODE }) => ({
    GOODS_WEIGHT: total(callRecords, 'GOODS_WEIGHT'),
    DATA_INMONEY: total(callRecords, 'GOODS_INMONEY'),
    detailList: callRecords.map((line: Row, at: number) => ({
      ...line,
      INVOICE_APPLY_BATCHCODE: `${INVOICE_APPLY_CODE}-${at + 1}`,
      REL_CODE: line.DOTPRICE_BILLBATCH,
      SETTLEMENT_CODE: line.DOTPRICE_BILLCODE,
    })),
  }),
  // One request for each seeded invoice, plus a last one that was refused.
  more: i => {
    // Seeds with an invoice find the settlement it was made for. The last has no invoice, so
    // nothing matches and the fifth settlement is used.
    const bill = settlement.all.find(having('DOTPRICE_BILLCODE', invoice.all[i]?.NOTICEINV_DETAIL_OPTCODE)) ?? settlement.all[4]!
    const INVOICE_HEADER_NAME = companyName(bill.parties.buyer)
    const handled = invoice.all[i]
      ? { DEAL_STATUS: 10 }
      : { DEAL_STATUS: 15, DEAL_REASON: '纳税人识别号与发票抬头不符，请核对后重新申请。' }
    // Both are minutes before now, and the application comes first: for index 0 it lies 12,933
    // minutes back and the handling 11,520.
    const dates = { APPLY_DATE: soon((i - 9) * 1437), DEAL_TIME: soon((i - 8) * 1440) }
    return {
      ...handled,
      ...dates,
      INVOICE_HEADER_NAME,
      RECEIVE_AREA_NAME: value('RECEIVE_TOWN', i),
      callRecords: invoiceable(bill),
      parties: { ...bill.parties },
    }
  },
})
// Stamps the application time on entering state 5. void keeps the assigned value from being
// returned.
request.when(5, row => void (row.APPLY_DATE = soon()))
request.when(10, (row, me) => {
  row.DEAL_TIME = soon()
  // Makes one invoice per settlement, not per request. Lines from settlements A, A and B give two
  // invoices, the first with two lines and the second with one.
  for (const code of new Set(row.callRecords.map((line: Row) => line.DOTPRICE_BILLCODE))) {
    const callRecords: Row[] = row.callRecords.filter(having('DOTPRICE_BILLCODE', code))
    // Builds GOODS_INMONEY, GOODS_EXMONEY and GOODS_TAXMONEY from this settlement's lines only, so
    // a partly requested settlement is invoiced for just that part.
    const sums = Object.fromEntries(['IN', 'EX', 'TAX'].map(sort => [`GOODS_${sort}MONEY`, total(callRecords, `GOODS_${sort}MONEY`)]))
    const named = {
      NOTICEINV_DETAIL_OPTCODE: code,
      SYSBACK_INVDATE: day(),
      DD_TYPE_INVOICECLASS: row.INVOICE_TYPE,
      IS_OFFLINE_INVOICE: '否',
    }
    // The settlement supplies the order numbers. The lookup is expected to succeed because the
    // request's lines were taken from stored settlements.
    invoice.add({ ...take(NUMBERS, settlement.find({ DOTPRICE_BILLCODE: code })!), ...sums, ...named, callRecords }, me, row.parties)
  }
})
/** The lines of a settlement, as its buyer sees them, with the supplier of each. */
function invoiceable(bill: Row): Row[] {
  // Someone from the buyer's company stands in as viewer, because the seeds call this without a
  // user.
  const shown = settlement.show(bill, anyoneOf(bill.parties.buyer))
  // The line is spread last, so its own values win over those of the settlement. DATAS_SUPPLIER is
  // what askForInvoice compares to keep a request to one supplier.
  return shown.callRecords.map((line: Row) => ({
    ...take('DOTPRICE_BILLCODE ORG_NAME ORG_CODE DATAS_SUPPLIERNAME DATAS_SUPPLIER', shown),
    ...line,
  }))
}
/** Lines that the buyer has confirmed and for which no invoice is asked yet. */
export function uninvoiced(me: User): Row[] {
  // Lines of a refused request are not counted as asked, so the buyer can request them again.
  // Pending and handled requests both block their lines.
  const asked = request.all.filter(({ DEAL_STATUS }) => DEAL_STATUS !== 15).flatMap(({ callRecords }) => callRecords as Row[])
  return settlement.all
    .filter(row => row.parties.buyer === me.company && (row.CUSTOMER_CONFIRM === 1 || row.done.includes(me.company)))
    .flatMap(invoiceable)
    .filter(line => !asked.some(having('DOTPRICE_BILLBATCH', line.DOTPRICE_BILLBATCH)))
}
const uninvoicedList: Operation = (ask, me) => top(pageOf(ask, me, uninvoiced(me)))
const askForInvoice: Operation = ({ mainData, detailData = [] }, me) => {
  const rest = uninvoiced(me)
  // The stored lines go into the request, not the sent ones, so amounts cannot be altered by the
  // app. A line already asked for is missing from rest and is refused.
  const callRecords: Row[] = detailData.map(
    (sent: Row) => rest.find(having('DOTPRICE_BILLBATCH', sent.DOTPRICE_BILLBATCH)) ?? refuse('结算明细已申请开票'),
  )
  // An empty selection has no first line and is refused here, before the supplier is compared.
  const { DATAS_SUPPLIER: seller } = callRecords[0] ?? refuse('请选择结算明细')
  if (!callRecords.every(having('DATAS_SUPPLIER', seller))) refuse('请选择相同供应商开票')
  request.add({ ...mainData, callRecords }, me, { buyer: me.company, seller })
}
/** Invoices are searched by the codes of their kinds and shown with the words. */
const invoices =
  (place: string, side: string, prefix: string): Operation =>
  (ask, me) => {
    const rows = invoice.all
      .filter(row => row.parties[side] === me.company)
      .map(row => {
        const shown = invoice.show(row, me)
        // These names get the prefix of the side that asks: INVCODE becomes NOTICEINV_INVCODE for
        // the buyer and MAKEINV_INVCODE for the seller.
        const named = {
          INVCODE: row.NOTICEINV_INVCODE,
          DATE: row.SYSBACK_INVDATE,
          CLASS: row.NOTICEINV_CLASS,
          MONEY: shown.NOTICEINV_MONEY,
        }
        const own = Object.entries({ ...named, DETAIL_OPTCODE: row.NOTICEINV_DETAIL_OPTCODE }).map(([name, value]) => [
          prefix + name,
          value,
        ])
        return { ...shown, ...Object.fromEntries(own), ORG_FULL_NAME: shown.ORG_NAME }
      })
    // Paging comes before the codes are replaced, because the filters in ask are compared with
    // codes. Putting the words in earlier would make a search by kind find nothing.
    const { result, ...page } = pageOf(ask, me, rows)
    const said = result.map(row => ({
      ...row,
      DD_TYPE_INVOICECLASS: row.DD_TYPE_INVOICECLASS_STR,
      [prefix + 'CLASS']: row.NOTICEINV_CLASS_STR,
    }))
    return put(place, { ...page, result: said })
  }

export const settlements: Area = {
  ...open({
    /** Skips the wait: the office handles all pending registrations, invoice requests and remittances at once. */
    'settlements/hurry.htm': () => {
      // Moves since back by the office's pause for each row of the three kinds, so that their
      // waiting time counts as over.
      for (const { rows } of [registration, request, remittance]) for (const row of rows) row.since -= office.pause
    },
  }),

  'comp/app/seller/settlement/pending/list.htm': unsettled,
  'comp/app/seller/settlement/pending/confirmSettle/list.htm': (ask, me) => void (sold(ask, me).SETTLED = 1),
  'comp/app/seller/settlement/pending/submit/list.htm': settle,
  'comp/app/seller/settlement/register/list.htm': list('', registration, 'seller'),
  'comp/app/seller/settlement/registerDetail/list.htm': apart(registration, 'main', 'detailList'),
  'comp/app/buyer/settlement/list.htm': settlementList('', 'buyer'),
  'comp/app/seller/settlement/list.htm': settlementList('data', 'seller'),
  'comp/app/buyer/settlementConfirm/list.htm': confirm,
  'comp/app/seller/settlementConfirm/list.htm': confirm,

  'comp/app/buyer/waitInvoiceApply/list.htm': uninvoicedList,
  'comp/app/buyer/invoiceApply/chooseSettlementInfo/list.htm': uninvoicedList,
  'comp/app/buyer/invoiceApply/submitApply.htm': askForInvoice,
  'comp/app/buyer/invoiceApply/list.htm': list('', request, 'buyer'),
  'comp/app/buyer/invoiceApplyDetail/list.htm': apart(request, 'main', 'detailList'),
  'comp/app/invoice/buyer/getInvoicePage.htm': invoices('data', 'buyer', 'NOTICEINV_'),
  'comp/app/invoice/seller/getInvoicePage.htm': invoices('', 'seller', 'MAKEINV_'),
}
