/**
 * How finance bills are audited. A company that divides the work audits in two stages: its clerk submits or rejects, its approver passes
 * or rejects on the approval page. A kind takes part with a `type` of its own and the steps of `audited`; nothing else is needed.
 */
import { dictionaries } from '../../dictionaries'
import type { Operation } from '../../operations'
import type { User } from '../../people'
import type { Kind, Meaning, Row } from '../../records'
import { soon } from '../../seeds'

type Steps = NonNullable<Meaning['steps']>

/** The steps of one party's audit: its clerk submits, then its approver passes; either may reject. */
export const audited = (party: string, open: number, approving: number, passed: number, rejected: number): Steps => [
  [open, 'submit', `${party} clerk`, approving],
  [approving, 'withdraw', `${party} clerk`, open],
  [approving, 'pass', `${party} approver`, passed],
  [open, 'reject', `${party} clerk`, rejected],
  [approving, 'reject', `${party} approver`, rejected],
]

/**
 * For `noted`: who passed or rejected, when and why. The remark comes as AUDIT_REMARK and is written under the name of the stage
 * that the bill was in: { FUNDER_AUDIT: [40] } gives FUNDER_AUDIT_USERNAME, FUNDER_AUDIT_DATE and FUNDER_AUDIT_REMARK.
 */
export const verdicts =
  (stages: Record<string, number[]>, state = 'STATUS') =>
  (does: string, row: Row, me: User) => {
    const stage = Object.keys(stages).find(name => stages[name]!.includes(row[state]))
    if (stage && (does === 'pass' || does === 'reject')) noteVerdict(stage, row, me)
  }

export function noteVerdict(stage: string, row: Row, me: User) {
  const remark = row.AUDIT_REMARK ?? ''
  delete row.AUDIT_REMARK
  Object.assign(row, { [`${stage}_USERNAME`]: me.name, [`${stage}_DATE`]: soon(), [`${stage}_REMARK`]: remark })
}

/** A clerk's rejection. Only the remark is taken, from the field that this operation sends it in: the bill has a REMARK of its own. */
export const rejection =
  (kind: Kind, field: string): Operation =>
  (ask, me) =>
    void kind.do('reject', kind.one(ask, me), me, { AUDIT_REMARK: ask[field] ?? '' })

/** Registers a finance dictionary with those states of a kind that `fits` accepts. */
export function stateDictionary(caption: string, kind: Kind, fits: (state: number) => boolean = () => true) {
  dictionaries.set(`finance/${caption}`, new Map([...kind.states].filter(([state]) => fits(Number(state)))))
}
