/** What a kind of forecast tells the one form about itself. */
import type { User } from '@/session'
import type { Check, Line, Operation, Row, RowRules } from '@/ui'
import type { RowList, Saving } from './record'

/** The form while it is filled. */
export interface Filling {
  form: Row
  isNew: boolean
  /** The warehouse is that of the goods, and can't be changed until they are gone. */
  locked: boolean
}

export interface RowTab {
  title: string
  key: RowList
  lines: Line[]
  add?: RowRules['add']
  /** Offers "复制": these values take the place of those by which the server knows the row. */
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
  /** What every form holds, and what a new one holds besides. */
  blank(): Row
  begin(user: User, now: string): Row
  /** A new one asks the server until when it holds. */
  expires?: boolean

  load: Operation
  read(data: Row): Row | undefined
  /** Whether a loaded one keeps its warehouse. */
  locks?(form: Row): boolean
  /** A loaded one shows the first row of each list, not the last. */
  fromFirst?: boolean

  checks: Check[]
  /** Without it the form is sent as it stands. */
  shape?(form: Row, saving: Saving): Row
  save: Operation

  /** Said when an attachment is gone. */
  fileDeleted: string
  /** "附件" is not offered on a new one. */
  filesOnceSaved?: boolean
}
