/** Uploads a file to the platform's file service. */
import { config } from '@/config'
import { send } from '@/phone/http'
import { mask, say } from '@/phone/messages'
import { sessionText } from '@/session/text'
import { toLogin, type Row } from './request'

const underWay = new Set<Promise<Row | undefined>>()
export const isUploading = () => underWay.size > 0

/** Resolves when no upload is in progress any more, with true if all succeeded. */
export async function uploadsArrived() {
  let all = true
  while (underWay.size) {
    all = (await Promise.all(underWay)).every(Boolean) && all
    // Lets the uploading code store the file's record and perhaps start the next upload.
    await new Promise(resolve => setTimeout(resolve))
  }
  return all
}

/** Gives the service's record of the file (fileExtName, fileOrgName, fileNewName, fileFullPath, fileUrl), or nothing after a failure. */
export function uploadAttachment(file: File) {
  const own = upload(file)
  underWay.add(own)
  return own.finally(() => underWay.delete(own))
}

async function upload(file: File): Promise<Row | undefined> {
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
    if (code === 2) return void (session === sessionText() && toLogin())
    if (code === 0 && answer.data?.bean) return answer.data.bean
    say(answer.message || '上传失败，请稍后再试')
  } catch {
    say('上传失败，请稍后再试')
  }
}
