/** What the home tab may lay over itself. Unlike other screens it comes before the widgets, so each of these comes when it is needed. */
import { loadedLater } from '@/navigation/later'
import { closeSheets } from '@/ui/sheets/sheets'

const later = (load: () => Promise<unknown>) => loadedLater(load, closeSheets).component

export const ServiceSheet = later(() => import('@/shared/portal/ServiceSheet.vue'))
export const Question = later(() => import('@/ui/sheets/Question.vue'))
export const Wheel = later(() => import('@/ui/sheets/Wheel.vue'))
