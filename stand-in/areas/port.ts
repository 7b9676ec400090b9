/** The ports' portal, orders, contracts and reports. */
import type { Area } from '../operations'

export const portBusiness: Area = {}
