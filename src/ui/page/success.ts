/**
 * What follows a save. Whatever reaches an operation's success callback is neither a refusal nor a plain failure: for many operations
 * that is enough. Others are done only with code 0: `onCodeZero(afterSuccess(1))`.
 */
import { ref, watch } from 'vue'
import { backBy, relaunch, stillHere, top, type PagePath } from '@/navigation'
import { mask, say } from '@/phone/messages'
import { explain, type Answer } from '@/protocol/request'
import { is } from '@/checks'

/** Goes on only when the answer's code is 0. Otherwise its message is shown, or `otherwise` runs. A record's `take` can be wrapped too. */
export function onCodeZero<Done, Failed = undefined>(then: (answer: Answer) => Done, otherwise?: (answer: Answer) => Failed) {
  return (answer: Answer) => {
    if (is(answer.code, 0)) return then(answer)
    return otherwise ? otherwise(answer) : void explain(answer.message || '操作失败')
  }
}

/**
 * Says the words, takes no taps for a pause, then runs a function, goes so many pages back, or opens a list anew.
 * Call it before the request is sent: it belongs to the page that is in front then. Whoever has left that page by the back key stays
 * where they are. Then, and also when the function leads to another page, the pages that are still open reload as they come to the front.
 */
export function afterSuccess(next?: (() => unknown) | number | PagePath, pause = 1500, words = '操作成功') {
  const isHere = stillHere()
  return async () => {
    if (words) say(words)
    if (isHere()) await pauseOnPage(pause)
    if (isHere()) {
      if (typeof next === 'number') return backBy(next)
      if (typeof next === 'string') return relaunch(next)
      await next?.()
    }
    if (!isHere()) savesElsewhere.value++
  }
}

/** Ends early when another page comes to the front. */
function pauseOnPage(time: number) {
  const unmask = mask('')
  return new Promise<void>(resolve => {
    const timer = setTimeout(end, time)
    const stop = watch(top, end)
    function end() {
      clearTimeout(timer)
      stop()
      unmask()
      resolve()
    }
  })
}

const savesElsewhere = ref(0)

/** Runs once this page is in front after a save on another page: what it shows may be out of date. */
export function onOutdated(reload: () => unknown) {
  const isHere = stillHere()
  let seen = savesElsewhere.value
  watch([savesElsewhere, isHere], ([count, here]) => {
    if (!here || count === seen) return
    seen = count
    reload()
  })
}
