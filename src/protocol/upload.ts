/** Uploads a file to the platform's file service. */
import { config } from '@/config'
import { parseErrorMessage } from '@/format/refusals'
import type { Page } from '@/navigation'
import { actFor, origin } from '@/navigation/origin'
import { shell } from '@/phone'
import { send } from '@/phone/http'
import { mask, say } from '@/phone/messages'
import { sessionText } from '@/session/text'
import { tellsOfEnd, toLogin, type Row } from './request'

/** The uploads in progress, each with the page where its file was chosen. */
const underWay = new Map<Promise<Row | undefined>, Page | undefined>()
const uploadsOf = (page?: Page) => [...underWay].filter(([, from]) => from === page).map(([own]) => own)
export const isUploading = (page?: Page) => uploadsOf(page).length > 0

/** Resolves when no upload of this page is in progress any more, with true if all succeeded. */
export async function uploadsArrived(page?: Page) {
  let all = true
  while (isUploading(page)) {
    all = (await Promise.all(uploadsOf(page))).every(Boolean) && all
    // Lets the uploading code store the file's record and perhaps start the next upload.
    await new Promise(resolve => setTimeout(resolve))
  }
  return all
}

/** Gives the service's record of the file (fileExtName, fileOrgName, fileNewName, fileFullPath, fileUrl), or nothing after a failure. */
export function uploadAttachment(file: File) {
  const chosenOn = origin()
  const own = upload(file)
  underWay.set(own, chosenOn.page)
  return own.finally(() => {
    underWay.delete(own)
    // Of several files the next one belongs to the same page, although the user may have left it.
    actFor(chosenOn)
  })
}

/** In MB. A file crosses into the phone's shell as one text, which takes several times its size. Android ends an app that needs too much. */
const MOST_ON_ANDROID = 80

async function upload(file: File): Promise<Row | undefined> {
  if (shell?.isAndroid() && file.size > MOST_ON_ANDROID * 2 ** 20) return void say(`文件不能超过${MOST_ON_ANDROID}MB`)
  const { pageId, ctrlId, fieldId } = config.uploadFormScf
  const body = new FormData()
  for (const [name, value] of Object.entries({ pageId, ctrlId, fieldId })) body.append(name, value)
  body.append('file', file, file.name)

  const unmask = mask('正在上传')
  const address = config.ROOT_PATH + 'qvpaas/fileupload/upload.htm'
  const session = sessionText()
  const back = await send(address, { headers: { parentId: pageId }, body, session }).finally(unmask)
  try {
    const answer = JSON.parse(back!.text)
    const code = Number(answer.code)
    if (code === 2 || tellsOfEnd(answer.message || answer.msg, session)) return void (session === sessionText() && toLogin())
    if (code === 0 && answer.data?.bean) return answer.data.bean
    say(parseErrorMessage(answer, '上传失败，请稍后再试'))
  } catch {
    say('上传失败，请稍后再试')
  }
}
