import { isNull } from '@/checks'
import { listOf } from '@/format'
import { showFiles, type Operation, type Row } from '@/ui'

/** Names the bill whose attachments are meant. */
export type Bill = { BILLCODE: string; BILLTYPE_CODE: string }

/** Requests a bill's attachments. `show` is skipped if the response has no data, and gets [] if the data has no list. */
export const withAttachments = (fileBus: Operation, bill: Bill, show: (files: Row[]) => void) =>
  fileBus({ bus_type: 'queryList', ...bill }, ({ data }) => isNull(data) || show(listOf(data.data)))

export const previewAttachments = (fileBus: Operation, bill: Bill) => withAttachments(fileBus, bill, files => showFiles('附件', files))
