/** Pictures and documents over the present page. */
import { sheet } from '../sheets/sheets'
import type { Row } from '../screen'
import PictureViewer from './PictureViewer.vue'
import FileSheet from './FileSheet.vue'
import DocumentViewer from './DocumentViewer.vue'
import AttachmentSource from './AttachmentSource.vue'
import PictureSource from './PictureSource.vue'

export const chooseAttachmentSource = () => sheet<'file' | 'pictures'>(AttachmentSource)
export const choosePictureSource = () => sheet<'camera' | 'album'>(PictureSource)

export const showPictures = (pictures: string[], at = 0) => void sheet(PictureViewer, { pictures, at }, 'full')

export function showDocument(file: Blob, name: string) {
  const address = URL.createObjectURL(file)
  // In a new tab, an uploaded page or drawing would run as a page of the app. A copy without its type can only be saved.
  const copy = URL.createObjectURL(new Blob([file], { type: 'application/octet-stream' }))
  const forget = () => [address, copy].forEach(each => URL.revokeObjectURL(each))
  sheet(DocumentViewer, { address, copy, name, type: file.type }, 'full').finally(() => setTimeout(forget, 60_000))
}

/** Attachments to choose from; without `open` a tap shows the stored file. */
export const showFiles = (title: string, files: Row[], open?: (file: Row) => unknown) => void sheet(FileSheet, { title, files, open })
