/**
 * Helpers for after a save. An operation's success callback gets no refusals or plain failures, and for many operations
 * that is enough. Others have succeeded only if the code is 0: `onCodeZero(afterSuccess(1))`.
 */
import { ref, watch } from 'vue'
import { backBy, relaunch, thisPage, top, type PagePath } from '@/navigation'
import { mask, say } from '@/phone/messages'
import { change, changedBehind } from '@/protocol/changes'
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
 * Shows `words`, blocks taps for `pause` ms, then follows `next`: calls a function, goes back that many pages, or relaunches at a path.
 * Call it before sending the request: it is bound to the page in front at that time. If the user has left that page, `next` is skipped.
 * Then the page that asked reloads when it comes to the front again, as all others do after a save.
 */
export function afterSuccess(next?: (() => unknown) | number | PagePath, pause = 1500, words = '操作成功') {
  const page = top.value
  const isHere = () => top.value === page
  return async () => {
    if (words) say(words)
    if (isHere()) await pauseOnPage(pause)
    if (isHere()) {
      if (typeof next === 'number') return backBy(next)
      if (typeof next === 'string') return relaunch(next)
      await next?.()
    } else changedBehind(page)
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

/** Runs once this page is in front after a save on another page, or when a save of its own was refused: it may show what is no more. */
export function onOutdated(reload: () => unknown) {
  const page = thisPage()
  const isOutdated = ref(false)
  watch(change, concerns => (isOutdated.value ||= concerns(page)), { flush: 'sync' })
  watch(
    () => isOutdated.value && top.value === page,
    due => {
      if (!due) return
      isOutdated.value = false
      reload()
    },
  )
}
