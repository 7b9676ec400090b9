/**
 * What follows a save. Whatever reaches an operation's success callback is neither a refusal nor a plain failure: for many operations
 * that is enough. Others are done only with code 0: `onCodeZero(afterSuccess(1))`.
 */
import { backBy, relaunch, top, type PagePath } from '@/navigation'
import { say } from '@/phone/messages'
import { explain, type Answer } from '@/protocol/request'
import { is } from '@/checks'

/** Goes on only when the answer's code is 0. Otherwise its message is shown, or `otherwise` runs. A record's `take` can be wrapped too. */
export function onCodeZero<Done, Failed = undefined>(then: (answer: Answer) => Done, otherwise?: (answer: Answer) => Failed) {
  return (answer: Answer) => {
    if (is(answer.code, 0)) return then(answer)
    return otherwise ? otherwise(answer) : void explain(answer.message || '操作失败')
  }
}

/** The words, a pause, then a function, so many pages back, or a list opened anew. */
export function afterSuccess(next?: (() => unknown) | number | PagePath, pause = 1500, words = '操作成功') {
  const page = top.value
  return async () => {
    if (words) say(words)
    await new Promise(resolve => setTimeout(resolve, pause))
    if (typeof next === 'function') return void (await next())
    // Whoever has gone elsewhere in the meantime is left there.
    if (next === undefined || top.value !== page) return
    if (typeof next === 'number') backBy(next)
    else relaunch(next)
  }
}
