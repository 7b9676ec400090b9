/** The home tab's sheets. Unlike other screens, it loads before the widgets, so each sheet is loaded on demand. */
import { loadedLater } from '@/navigation/later'
import { closeSheets } from '@/ui/sheets/sheets'

const later = (load: () => Promise<unknown>) => loadedLater(load, closeSheets).component

export const ServiceSheet = later(() => import('@/shared/portal/ServiceSheet.vue'))
export const Question = later(() => import('@/ui/sheets/Question.vue'))
export const Wheel = later(() => import('@/ui/sheets/Wheel.vue'))
