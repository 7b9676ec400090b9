import { isNull } from '@/checks'
import { listOf } from '@/format'
import { showFiles, type Operation, type Row } from '@/ui'

/** Names the bill whose attachments are meant. */
export type Bill = { BILLCODE: string; BILLTYPE_CODE: string }

/** Asks for a bill's attachments. An answer without data shows nothing; one without a list shows that there are none. */
export const withAttachments = (fileBus: Operation, bill: Bill, show: (files: Row[]) => void) =>
  fileBus({ bus_type: 'queryList', ...bill }, ({ data }) => isNull(data) || show(listOf(data.data)))

export const previewAttachments = (fileBus: Operation, bill: Bill) => withAttachments(fileBus, bill, files => showFiles('附件', files))
