/** Pictures and documents over the present page. */
import { defineAsyncComponent } from 'vue'
import { sheet } from '../sheets/sheets'
import type { Row } from '../screen'

const PictureViewer = defineAsyncComponent(() => import('./PictureViewer.vue'))
const FileSheet = defineAsyncComponent(() => import('./FileSheet.vue'))
const DocumentViewer = defineAsyncComponent(() => import('./DocumentViewer.vue'))

export const showPictures = (pictures: string[], at = 0) => void sheet(PictureViewer, { pictures, at }, 'full')

export function showDocument(file: Blob, name: string) {
  const address = URL.createObjectURL(file)
  sheet(DocumentViewer, { address, name, type: file.type }, 'full').finally(() => setTimeout(() => URL.revokeObjectURL(address), 60_000))
}

/** Attachments to choose from; without `open` a tap shows the stored file. */
export const showFiles = (title: string, files: Row[], open?: (file: Row) => unknown) => void sheet(FileSheet, { title, files, open })
