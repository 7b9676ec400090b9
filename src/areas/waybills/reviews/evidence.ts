/** Files that back an evaluation or a complaint. Each is uploaded as it is chosen, and reaches the bill with the next save. */
import { isLate } from '@/navigation/origin'
import { chooseFiles } from '@/phone/files'
import { say } from '@/phone/messages'
import { uploadAttachment } from '@/protocol/upload'
import { chooseAttachmentSource, type Row } from '@/ui'

const MOST_PICTURES = 9

/** Uploads one file, or several pictures in parallel. `keep` is called with each attachment once it is uploaded. */
export async function uploadEvidence(billbatch: unknown, keep: (attachment: Row) => unknown) {
  const source = await chooseAttachmentSource()
  if (!source) return
  const pictures = source === 'pictures'

  async function upload(file: File) {
    const bean = await uploadAttachment(file)
    if (!bean) return
    keep({ ...bean, billbatch, ...(pictures ? { fileType: bean.fileExtName, name: file.name } : { fileType: file.type }) })
    if (!pictures && !isLate()) say('上传成功')
  }
  const files = await chooseFiles(pictures ? { pictures, many: MOST_PICTURES } : {})
  await Promise.all(files.map(upload))
}
