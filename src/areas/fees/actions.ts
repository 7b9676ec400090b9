/** What payments and invoice applications share on their way: the actions that a card offers, and how their refusal may be told. */
import { parseErrorMessage } from '@/format'
import type { Answer } from '@/protocol/request'
import { afterSuccess, tell, type Action, type Of, type Operation } from '@/ui'

/** A refusal that must be read: it is about money. */
export const showModalError = (refusal: Answer) => tell(parseErrorMessage(refusal))

/** Makes the buttons that ask, send the whole row, and then load the list anew. */
export const sendingActions =
  (refresh: () => unknown) =>
  (text: '提交' | '撤回' | '删除', when: Of, send: Operation, refused?: (refusal: Answer) => unknown): Action => ({
    text,
    when,
    main: text === '提交',
    question: `是否确认${text}？`,
    run: row => send(row, afterSuccess(refresh, 600), refused),
  })
