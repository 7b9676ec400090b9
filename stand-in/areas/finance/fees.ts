/** Fee statements of projects, their payments and invoice applications. */
import type { Area } from '../../operations'

export const fees: Area = {}
