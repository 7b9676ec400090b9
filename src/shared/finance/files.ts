/** The papers of finance bills: shown, uploaded, and the signed receipt itself. */
import { listOf } from '@/format'
import { chooseFiles, openFile } from '@/phone/files'
import { say } from '@/phone/messages'
import { common } from '@/protocol/common'
import { uploadAttachment } from '@/protocol/upload'
import { chooseAttachmentSource, chooser, type Field, type Line, type Row } from '@/ui'

/** A "查看" link to a file, shown if the record has a path under this key. */
export const fileLine = (label: string, path: string, options?: Partial<Line>): Line => ({
  label,
  value: path,
  as: held => (held ? '查看' : ''),
  tap: row => openFile(row[path]),
  ...options,
})

/** One attachment of a form, kept as its name and its path. A new upload replaces it. */
export function fileField(label: string, [name, path]: [name: string, path: string], options?: Parameters<typeof chooser>[3]): Field {
  async function fill(row: Row) {
    const [file] = await uploadFiles(1)
    if (file) Object.assign(row, { [name]: file.fileOrgName, [path]: file.fileFullPath })
  }
  return { ...chooser(label, name, fill, { hint: '点击上传', tap: row => openFile(row[path]), ...options }), code: path }
}

/** Opens the signed receipt, found by its `CODE` and, if there is one, its `PROJECT_CODE`. */
export const openReceiptFile = (receipt: Row) =>
  common.getClientReceiptSignStageList(receipt, ({ data }) => {
    const [first] = listOf(data?.data)
    return first ? openFile(first.SIGN_PDF_PATH) : say('未查询到电子仓单')
  })

const ENDINGS = 'jpeg png jpg gif bmp xls xlsx doc docx ppt pptx txt zip pdf jar rar tar'.split(' ')
const WRONG_KIND = `上传失败，文件格式错误，请上传${ENDINGS.map(ending => '*.' + ending).join('; ')}格式文件`

/** Lets the user choose a file or some pictures, and gives the records (`fileOrgName`, `fileFullPath`) of those that were stored. */
export async function uploadFiles(mostPictures = 9) {
  const source = await chooseAttachmentSource()
  if (!source) return []
  const stored: Row[] = []
  for (const file of await chooseFiles(source === 'pictures' ? { pictures: true, many: mostPictures } : { endings: ENDINGS })) {
    const record = await uploadAttachment(file)
    if (!record) continue
    // The file service's word counts, not the name that the phone gave.
    if (ENDINGS.includes(String(record.fileExtName).toLowerCase())) stored.push(record)
    else say(WRONG_KIND)
  }
  return stored
}
