/** The multimodal portal: its totals, the two halls, and what is booked there. */
import type { Area } from '../operations'

export const multimodal: Area = {}
