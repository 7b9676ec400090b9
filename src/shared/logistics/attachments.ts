/** The attachments of logistics bills: records with FILE_NAME and a whole address in `fileUrl`. */
import { listOf } from '@/format'
import { choose, stillHere } from '@/navigation'
import { say } from '@/phone/messages'
import { sheet, type Operation, type Row } from '@/ui'
import AttachmentSheet from './AttachmentSheet.vue'

const VIEWER = '/pages/apps/multipleOperations/evaluationManagement/evaluationImageView'

/** Ends when the viewer is left. */
export const viewAttachment = ({ fileUrl }: Row) => (fileUrl ? choose(VIEWER, { url: fileUrl }) : void say('未上传附件'))

/** Opens also for an empty list. Whoever comes back from one file finds the others again. */
export function showAttachments(files: unknown, title = '附件列表') {
  const isHere = stillHere()
  async function view(file: Row) {
    await viewAttachment(file)
    if (file.fileUrl && isHere()) showAttachments(files, title)
  }
  sheet(AttachmentSheet, { title, files: listOf(files), view })
}

/** Those that a row carries itself; a row without a list opens nothing. */
export const showOwnAttachments = ({ fileList }: Row) => fileList && showAttachments(fileList)

/** Those that an operation answers in `fileList`. */
export const askAttachments = (ask: Operation, record: Row, title?: string) =>
  ask(record, ({ data }) => (listOf(data?.fileList).length ? showAttachments(data.fileList, title) : say('未查询到附件')))
