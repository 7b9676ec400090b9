/** Contracts on logistics orders, their changes and their signing. */
import type { Area } from '../operations'

export const logisticsContracts: Area = {}
