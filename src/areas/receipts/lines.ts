/** The lines that show a receipt, shared by its owner, the regulator and the keeper. */
import { is } from '@/checks'
import { countWeight, dateRange, day, followed, money } from '@/format'
import { fileLine } from '@/shared/finance'
import { type Line, type Row } from '@/ui'

/** Two decimals and a unit. Some screens keep the unit where the value is missing. */
const figure =
  (unit: string) =>
  (label: string, value: string, unitAlone = false): Line => ({ label, value, as: followed(unit, money), empty: unitAlone ? unit : '' })
export const yuanLine = figure('元')
export const lossLine = (unitAlone?: boolean) => figure('%')('损耗标准', 'LOSS_STANDARD', unitAlone)
export const valueLine = (unitAlone?: boolean) => yuanLine('货值总额', 'GOODS_TOTAL_AMOUNT', unitAlone)

export const validityLine = (label: string): Line => ({ label, value: row => dateRange(row, 'DATE_START', 'DATE_END') })
export const validityEnds: Line[] = [
  { label: '仓单开始时间', value: 'DATE_START', as: day },
  { label: '仓单结束时间', value: 'DATE_END', as: day },
]

/** Both links are always shown; tapping one whose file is missing shows a message. */
export const paperLines = (report = '质检报告') => [
  fileLine('入库凭证', 'STOCK_IN_FILE_PATH', { value: () => '查看' }),
  fileLine(report, 'QUALITY_FILE_PATH', { value: () => '查看' }),
]

export const isInsured = (row: Row) => is(row.INSURANCE_FLAG, 1)
export const insuranceLines = (unitAlone?: boolean): Line[] => [
  { label: '是否办理保险', value: 'INSURANCE_FLAG_STR' },
  { label: '保险单号', value: 'INSURANCE_CODE', when: isInsured },
  { label: '保险人姓名', value: 'INSURANCE_USER_NAME', when: isInsured },
  { ...yuanLine('保险金额', 'INSURANCE_AMOUNT', unitAlone), when: isInsured },
  { label: '保险有效期', value: row => dateRange(row, 'INSURANCE_DATE_START', 'INSURANCE_DATE_END'), when: isInsured },
]

export const codeLine: Line = { label: '仓单编号', value: 'CODE' }
export const nameLine: Line = { label: '仓单名称', value: 'NAME' }
export const warehouseLine: Line = { label: '仓库', value: 'WAREHOUSE_NAME' }
export const applicantLine: Line = { label: '存货申请人', value: 'STOCK_APPLY_USER' }
export const remarkLine: Line = { label: '备注', value: 'REMARK' }
export const financeLine: Line = { label: '融资状态', value: 'FINANCE_STATUS_STR' }
/** The owner's screens show the weight as it is; those of finance management pass `decimals`. */
export const quantityLine = (decimals?: number): Line => ({
  label: '仓单量',
  value: ({ AMOUNT_INFO }) => countWeight(AMOUNT_INFO, 'GOODS_COUNT', 'GOODS_WEIGHT', decimals),
  big: true,
})
