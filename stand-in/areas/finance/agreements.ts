/** Supervision, warehouse and repurchase agreements. */
import type { Area } from '../../operations'

export const agreements: Area = {}
