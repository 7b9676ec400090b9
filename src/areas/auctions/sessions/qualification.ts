/** Signing up for an auction that requires the bidder's qualifications. */
import { reactive } from 'vue'
import { is, trim } from '@/checks'
import { isLate } from '@/navigation/origin'
import { chooseFiles } from '@/phone/files'
import { say } from '@/phone/messages'
import { goods } from '@/protocol/goods'
import { explainAtOnce } from '@/protocol/request'
import { uploadAttachment } from '@/protocol/upload'
import { chooseAttachmentSource, chooser, files, sheet, telephone, text, type Action, type Row } from '@/ui'
import FormSheet from '@/ui/sheets/FormSheet.vue'

/** At once. */
const MOST_FILES = 9

/** Android's file picker offers no camera, hence the choice of a source. */
async function upload(form: Row) {
  const source = await chooseAttachmentSource()
  if (!source) return
  let isAllStored = true
  for (const file of await chooseFiles({ pictures: source === 'pictures', many: MOST_FILES })) {
    const bean = await uploadAttachment(file)
    isAllStored &&= !!bean
    if (!bean) continue
    form.files = [...form.files, { FILE_PATH: bean.fileFullPath, FILE_NAME: bean.fileNewName, FILE_EXT: bean.fileExtName }]
    if (source === 'file' && isAllStored && !isLate()) say('上传成功')
  }
}

const fields = [
  text('联系人', 'contactPerson', { must: true, max: 20, clean: trim }),
  telephone('联系方式', 'contactPhone', { must: true, hint: '固话格式xxx-xxxx', clean: trim }),
  chooser('资质上传', '', upload, { hint: '点击上传' }),
  // Here files are only opened and removed.
  files('已上传', 'files', { max: 0, when: form => form.files.length }),
]

/**
 * Asks the question, if there is one, before it sends. Returns whether the sign-up was accepted. A refusal closes the form too; without
 * a response it stays open.
 */
export async function qualify({ BOUT_CODE, JOIN_DATA_AUDIT }: Row, question?: string) {
  const send = is(JOIN_DATA_AUDIT, -1) ? goods.joinBiddingDoUpload : goods.joinBidding
  let taken: boolean | undefined
  const answered = (answer: Row) => {
    taken = is(answer.code, 0)
    if (!taken) explainAtOnce(answer)
  }
  await sheet(FormSheet, {
    title: '上传资质',
    row: reactive({ contactPerson: '', contactPhone: '', files: [] }),
    fields,
    action: {
      text: '确定',
      checks: [
        ['contactPerson', '请输入联系人姓名'],
        ['contactPhone', '请输入联系方式'],
      ],
      question,
      run: async form => {
        await send({ ...form, boutCode: BOUT_CODE }, answered, answered)
        return taken !== undefined
      },
    } satisfies Action,
  })
  return taken
}
