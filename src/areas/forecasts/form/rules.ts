/** How each kind of forecast configures the shared form. */
import type { User } from '@/session'
import type { Check, Line, Operation, Row, RowRules } from '@/ui'
import type { RowList, Saving } from './record'

/** The form while it is filled. */
export interface Filling {
  form: Row
  isNew: boolean
}

export interface RowTab {
  title: string
  key: RowList
  lines: Line[]
  add?: RowRules['add']
  /** Enables "复制". In the copy, these values replace the row's own: its server ids, and perhaps its mark. */
  copy?: Row
}

export interface Layout {
  /** By their titles. */
  sections: Record<string, Line[]>
  /** The goods come first. */
  tabs: RowTab[]
  /** Offers "选库存", and gives the goods rows that were chosen. */
  chooseStock?: () => Promise<Row[] | undefined>
}

export interface FormRules {
  title: string
  layout(filling: Filling): Layout
  /** `blank` gives the initial values of every form; `begin` adds those of a new forecast. */
  blank(): Row
  begin(user: User, now: string): Row
  /** A new one asks the server until when it holds. */
  expires?: boolean

  load: Operation
  read(data: Row): Row | undefined
  /** A loaded one shows the first row of each list, not the last. */
  fromFirst?: boolean

  checks: Check[]
  /** Builds the save payload; by default the form is sent as it is. */
  shape?(form: Row, saving: Saving): Row
  save: Operation

  /** The message shown after an attachment is deleted. */
  fileDeleted: string
  /** "附件" is not offered on a new one. */
  filesOnceSaved?: boolean
}
