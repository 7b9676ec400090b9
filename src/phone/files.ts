/** Files: chosen by the user, or kept by the platform's file service. */
import { config } from '@/config'
import { stillHere } from '@/navigation'
import { actFor, isLate, origin } from '@/navigation/origin'
import { shell } from '.'
import { fileUrl, isInFileService, isOurs, storedFile } from './fileUrl'
import { download, sessionFor } from './http'
import { mask, say } from './messages'
import { web } from './outside'

// `fileUrl` has its own module because the home tab needs nothing else from this one.
export { fileUrl }

/** Options for the file picker: pictures from camera or album, or files with these extensions. */
export interface Wanted {
  endings?: string[]
  pictures?: boolean
  many?: number
}

/** The files that the user chose; none when the chooser was left. */
export async function chooseFiles({ endings, pictures, many = 1 }: Wanted = {}): Promise<File[]> {
  if (shell && pictures) return atMost(many, await takePictures(many))
  const { page } = origin()
  const input = document.createElement('input')
  input.type = 'file'
  input.multiple = many > 1
  input.accept = pictures ? 'image/*' : (endings ?? []).map(ending => '.' + ending).join(',')
  // Some browsers open the file picker only if the input is attached to the document.
  input.style.display = 'none'
  document.body.append(input)
  const chosen = await new Promise<File[]>(resolve => {
    input.onchange = () => resolve([...(input.files ?? [])])
    input.oncancel = () => resolve([])
    // Older web views never fire "cancel", so the button would stay busy for ever. A tap after focus returns also counts as a cancel.
    addEventListener('focus', () => addEventListener('pointerdown', () => resolve([]), { once: true }), { once: true })
    input.click()
  })
  input.remove()
  // The app may have gone to another page meanwhile, such as the login.
  actFor({ page, by: 'page' })
  return atMost(many, chosen)
}

/** Who chose more learns it before the upload, whose word would cover a toast. */
async function atMost(many: number, chosen: File[]) {
  if (chosen.length > many) {
    const own = origin()
    const { tell } = await import('@/ui/sheets/questions')
    actFor(own)
    await tell(`本次最多上传${many}个文件，其余不会上传`, { ok: '知道了' })
    actFor(own)
  }
  return chosen.slice(0, many)
}

async function takePictures(many: number) {
  const source = await (await import('@/ui/media/viewers')).choosePictureSource()
  if (!source) return []
  const { page } = origin()
  // The phone reads them after the album has closed. Android's app stands still behind its camera, and may never get an answer.
  const unmask = source === 'camera' && shell!.isAndroid() ? undefined : mask('正在读取图片')
  const taken = await shell!
    .takePictures(source, many, stillHere())
    .catch(() => 'failed' as const)
    .finally(unmask)
  // They may still be on their way when the user has left.
  actFor({ page, by: 'page' })
  if (Array.isArray(taken)) return taken
  say(taken === 'failed' ? '获取图片失败' : `请在手机设置中允许本应用使用${source === 'camera' ? '相机' : '相册'}`)
  return []
}

/** Only lower-case extensions match: the ".JPG" pictures that some cameras write display better in the document viewer. */
export const isPicture = (name: unknown) => /\.(jpg|png|bmp|jpeg|webp|gif)([?#].*)?$/.test(String(name ?? ''))

export const isDocument = (address = '') => /^[^?#]*\.(pdf|ofd|docx?|xlsx?|pptx?|zip|rar)([?#]|$)/i.test(address)

/** Whether an absolute URL points into the file service. */
export const isStored = (address = '') => address.startsWith(config.FILE_PATH)

/** Shows a stored file. */
export const openFile = (path: unknown, name?: string) => show(fileUrl(path), name)

/** The same for the notice of an auction or inquiry. */
export const openNoticeFile = (path: unknown) => show(fileUrl(path), undefined, { waiting: '正在打开中...' })

const noViewer = '请下载相关应用，打开'
/** Shows a stored file by the absolute URL that the server returned. */
export const openFileNew = (address: unknown, name?: string) => show(storedFile(address), name, { noViewer, byMember: true })
/** The same for a file of any site: never for an address that a member could have stored. */
export const openFromAnywhere = (address: unknown, name?: string) => show(web(address), name, { noViewer })
/** The same for a file that an operation of the platform sends to the user who is logged in. */
export const openFromOperation = (address: unknown, name?: string) => show(web(address), name, { noViewer, credentials: 'same-origin' })

function nameOf(address: string) {
  const name = address
    .split(/[?#]|;jsessionid/i)[0]!
    .split('/')
    .pop()!
  try {
    return decodeURIComponent(name)
  } catch {
    return name // escaped in another encoding than UTF-8
  }
}

/** Neither a version, as in "合同1.2", nor a number, as in "合同No.HT2026001", is one. */
const ENDING = /\.(7z|[a-z][a-z\d]{1,4})$/i
/** What the address of a server's page ends in. */
const PAGE = /\.(html?|do|action|jspx?|aspx?|ashx|php|cgi)$/i
/** Whether an absolute URL leads to a server's page. An uploaded one is a file. */
export const isServerPage = (address: string) => !isInFileService(address) && PAGE.test(nameOf(address))

/** The name of a file with its ending, by which a phone picks the app for it. A title may lack that, and so may an address. */
function titleOf(address: string, name?: string, byMember?: boolean) {
  const file = nameOf(address)
  if (isInFileService(address) || (ENDING.test(file) && !PAGE.test(file))) {
    const ending = /\.\w+$/.exec(file)?.[0] ?? ''
    return !name ? file : name.toLowerCase().endsWith(ending.toLowerCase()) ? name : name + ending
  }
  // Another site's page, to which the news may link.
  if (!name && !isOurs(address) && (!byMember || /\.html?$/i.test(file))) return file
  const title = name || file.replace(PAGE, '')
  return ENDING.test(title) ? title : title + '.pdf'
}

interface Showing {
  waiting?: string
  noViewer?: string
  /** A member may have stored the address, and another site's may lead back to an operation of the platform. */
  byMember?: boolean
  credentials?: RequestCredentials
}

async function show(
  address: string | undefined,
  name?: string,
  { waiting = '加载中...', noViewer = '请下载相关应用打开', byMember, credentials = 'omit' }: Showing = {},
) {
  // The address may have been asked for first.
  if (isLate()) return
  if (!address) return say('打开附件失败')
  const unmask = mask(waiting)
  const isHere = stillHere()
  try {
    // The viewer loads a picture with the reader's session in a browser, and without it on a phone.
    const isForViewer = shell ? credentials === 'omit' : !byMember || isOurs(address)
    if (isForViewer && (isPicture(address) || (isPicture(name) && !isDocument(address)))) {
      const { showPictures } = await import('@/ui/media/viewers')
      return isHere() && showPictures([address])
    }
    const title = titleOf(address, name, byMember)
    if (shell)
      return void (
        (await shell.openDocument(address, title, isHere, credentials === 'omit' ? undefined : sessionFor(address))) ||
        say(noViewer + (/\.\w+$/.exec(title)?.[0] ?? ''))
      )
    const [answer, { showDocument }] = await Promise.all([download(address, { credentials }), import('@/ui/media/viewers')])
    // An operation refuses in JSON.
    if (!answer.ok || (credentials !== 'omit' && answer.file.type.includes('json'))) throw answer
    if (isHere()) showDocument(answer.file, title)
  } catch {
    say('打开附件失败')
  } finally {
    unmask()
  }
}
