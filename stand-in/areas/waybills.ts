/** Waybills of logistics orders: receipts, evaluations, complaints and the settlement of freight. */
import type { Area } from '../operations'

export const waybills: Area = {}
