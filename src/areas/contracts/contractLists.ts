/** What tells the three lists of contracts apart: those on their way to taking effect, their changes, and all of a company's contracts. */
import { formatTimeYMD } from '@/format'
import { codes } from '@/protocol/lists'
import { seller, transactionSynergy as buyer } from '@/protocol/trade'
import { dates, pick, text, type Field, type Line, type Operation } from '@/ui'

export interface ContractList {
  /** Each side's list operation, and the type code of its contract files. */
  buyer: [ask: Operation, files: number]
  seller: [ask: Operation, files: number]
  /** The number fields that are searched by substring. */
  numbers: string[]
  filters: Field[]
  highlightOn: 'all' | string[]
  /** The lines below the key numbers; the list passes in the lines for the other company and for the link to the files. */
  lines: (company: Line, files: Line) => Line[]
  /** Set if the list offers the confirm and seal actions. */
  answered?: { save?: Operation; pause: { buyer: number; seller: number } }
}

const state = (label: string) => pick(label, ['SEAL_STATESTR', 'SEAL_STATE'], codes.contractApproveStatus)
const numbers: Line[] = [
  { label: '对方合同号', value: 'SCONTRACT_BILLCODE' },
  { label: '合同号', value: 'SCONTRACT_OTHERCODE' },
]
const settlement: Line = { label: '结算方式', value: 'DD_TYPE_DELIVERYSTR' }
const common = {
  numbers: ['SCONTRACT_OTHERCODE', 'ORDER_BILLCODE', 'SCONTRACT_BILLCODE'],
  filters: [text('合同号', 'SCONTRACT_OTHERCODE'), text('对方合同号', 'SCONTRACT_BILLCODE'), state('盖章状态')],
  highlightOn: ['ORDER_BILLCODE', 'SCONTRACT_BILLCODE', 'SEAL_STATE'],
}

export const lists = {
  approval: {
    ...common,
    buyer: [buyer.getBuyerContractRealList, 1],
    seller: [seller.getSellerContractRealList, 2],
    lines: (company, files) => [company, ...numbers, settlement, files],
    answered: { pause: { buyer: 100, seller: 100 } },
  },
  change: {
    buyer: [buyer.getBuyerContractChangeList, 1],
    seller: [seller.getSellerContractChangeList, 3],
    numbers: ['SCONTRACT_BILLCODE', 'SCONTRACT_BILLCODEOLD', 'ORDER_BILLCODE'],
    filters: [
      text('变更合同号', 'SCONTRACT_BILLCODE'),
      text('对方合同号', 'SCONTRACT_BILLCODEOLD'),
      state('合同状态'),
      dates('变更日期', 'SCONTRACT_DATE'),
    ],
    highlightOn: 'all',
    lines: (company, files) => [
      { label: '变更合同号', value: 'SCONTRACT_BILLCODE' },
      { label: '对方合同号', value: 'SCONTRACT_BILLCODEOLD' },
      company,
      settlement,
      { label: '变更说明', value: 'CHANGE_REMARK' },
      files,
    ],
    answered: { save: buyer.getBuyerContractQrSaveChange, pause: { buyer: 1500, seller: 100 } },
  },
  all: {
    ...common,
    buyer: [buyer.getBuyerMyContractList, 1],
    seller: [seller.getSellerContractMyList, 2],
    lines: (company, files) => [
      company,
      ...numbers,
      settlement,
      { label: '货齐', value: 'DATA_GOODSFLAGSTR' },
      { label: '票齐', value: 'DATA_INVOICEFLAGSTR' },
      { label: '款齐', value: 'DATA_FUNDFLAGSTR' },
      { label: '关闭', value: 'CONTRACT_OFFSTR' },
      files,
      { label: '签订日期', value: 'SCONTRACT_DATE', as: formatTimeYMD },
    ],
  },
} satisfies Record<string, ContractList>
