/** The five forecasts of work in a port. */
import type { Area } from '../operations'

export const forecasts: Area = {}
