/** The record that a page shows or edits. `<Page :record>` shows a spinner or the refusal, and its content only once it has loaded. */
import { reactive } from 'vue'
import { isEmpty } from '@/checks'
import { parseErrorMessage } from '@/format'
import { onPull, thisPage } from '@/navigation'
import { runBy } from '@/navigation/origin'
import { latestOnly } from '@/protocol/latest'
import { explain, type Answer, type Operation, type Row } from '@/protocol/request'
import { onOutdated } from '../page/success'

export interface RecordRules {
  ask: Operation
  query?: Row | (() => Row)
  /** Extracts the record from the answer (by default `data`) and may send more requests. An empty result counts as a failed load. */
  take?: (answer: Answer) => Row | undefined | Promise<Row | undefined>
  /** A form's default values. With them the record is never reloaded by itself: that would wipe what was typed. */
  blank?: Row
  /** The form creates a new record: it is ready at once, and no request is sent. */
  isNew?: boolean
}

const isRecord = (found: unknown) => typeof found === 'object' && !isEmpty(found)

export function useRecord({ ask, query, take = answer => answer.data, blank, isNew }: RecordRules) {
  const begin = latestOnly()
  const record = reactive({
    /** Always the same object, so `const { row: order } = useRecord(…)` stays up to date. */
    row: { ...blank } as Row,
    state: (isNew ? 'there' : 'loading') as 'loading' | 'refused' | 'there',
    refusal: '',
    reload,
  })

  /** A loaded record stays visible during a reload, and also if the reload fails. Returns false on failure. */
  async function reload() {
    const isLatest = begin()
    if (record.state === 'refused') record.state = 'loading'
    let found: Row | undefined
    let refusal = ''
    try {
      await ask(
        typeof query === 'function' ? query() : query,
        async answer => {
          if (!isLatest()) return
          found = await take(answer)
          if (Number(answer.code)) refusal = parseErrorMessage(answer, '')
        },
        answer => {
          if (!isLatest()) return
          explain(answer.message)
          refusal = parseErrorMessage(answer, '')
        },
      )
    } finally {
      if (isLatest()) settle(found, refusal)
    }
    return !isLatest() || isRecord(found)
  }

  function settle(found: Row | undefined, refusal: string) {
    if (isRecord(found)) {
      for (const key of Object.keys(record.row)) delete record.row[key]
      Object.assign(record.row, blank, found)
      record.state = 'there'
    } else if (record.state !== 'there') {
      record.state = 'refused'
      record.refusal = refusal || '请稍后再试'
    }
  }

  if (isNew) return record
  if (!blank) {
    const page = thisPage()
    page.shows = true
    if (page.route.pullable) onPull(reload)
    onOutdated(() => runBy('page', reload))
  }
  reload()
  return record
}

export type PageRecord = ReturnType<typeof useRecord>
