/** Shared by payments and invoice applications: the actions that a card offers, and a way to show their refusal. */
import { parseErrorMessage } from '@/format'
import type { Answer } from '@/protocol/request'
import { afterSuccess, tell, type Action, type Of, type Operation } from '@/ui'

/** Shows a refusal in a dialog: it is about money, so it must not be missed. */
export const showModalError = (refusal: Answer) => tell(parseErrorMessage(refusal))

/** Makes buttons that ask for confirmation, send the whole row, and then reload the list. */
export const sendingActions =
  (refresh: () => unknown) =>
  (text: '提交' | '撤回' | '删除', when: Of, send: Operation, refused?: (refusal: Answer) => unknown): Action => ({
    text,
    when,
    main: text === '提交',
    question: `是否确认${text}？`,
    run: row => send(row, afterSuccess(refresh, 600), refused),
  })
