/** The attachments of logistics bills: records with FILE_NAME and an absolute URL in `fileUrl`. */
import { listOf } from '@/format'
import { choose, stillHere } from '@/navigation'
import { say } from '@/phone/messages'
import { sheet, type Operation, type Row } from '@/ui'
import AttachmentSheet from './AttachmentSheet.vue'

const VIEWER = '/pages/apps/multipleOperations/evaluationManagement/evaluationImageView'

/** Resolves when the user leaves the viewer. */
export const viewAttachment = ({ fileUrl, FILE_NAME }: Row) =>
  fileUrl ? choose(VIEWER, { url: fileUrl, name: FILE_NAME }) : void say('未上传附件')

/** Opens even for an empty list, and reopens when the user returns from viewing a file. */
export function showAttachments(files: unknown, title = '附件列表') {
  const isHere = stillHere()
  async function view(file: Row) {
    await viewAttachment(file)
    if (file.fileUrl && isHere()) showAttachments(files, title)
  }
  sheet(AttachmentSheet, { title, files: listOf(files), view })
}

/** Requests a bill's attachments and shows the response's `fileList`. */
export const askAttachments = (ask: Operation, record: Row, title?: string) =>
  ask(record, ({ data }) => (listOf(data?.fileList).length ? showAttachments(data.fileList, title) : say('未查询到附件')))
