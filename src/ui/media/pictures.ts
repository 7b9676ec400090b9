import { is } from '../form/fields'
import type { Row } from '../screen'

/** The path of the main picture: the first that is marked, else the first. */
export const mainPicture = (files: unknown): string | undefined => {
  const all: Row[] = Array.isArray(files) ? files : []
  return (all.find(file => is(file.IS_MAIN, 1)) ?? all[0])?.FILE_PATH
}
