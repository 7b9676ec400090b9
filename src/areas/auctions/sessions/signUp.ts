/** What a member can do about a session, as the server's code for it says: sign up, withdraw, or bid. */
import { is } from '@/checks'
import { open } from '@/navigation'
import { say } from '@/phone/messages'
import { goods } from '@/protocol/goods'
import { explainAtOnce } from '@/protocol/request'
import { afterSuccess, sure, onCodeZero, type Action, type Row } from '@/ui'
import { places, type Side } from '../places'
import { qualify } from './qualification'

/**
 * Builds a session's action buttons for one side. `when` decides from the session's codes which of
 * them show, and `reload` runs only after the server has accepted a request.
 */
export function signingUp(side: Side, reload: () => unknown): Action[] {
  // A missing amount becomes NaN, which is not above 0, so it counts as no deposit.
  const hasDeposit = (session: Row) => Number(session.MARGIN_AMOUNT) > 0

  async function join(session: Row) {
    if (is(session.BOUT_OPERATE, 'CANCEL')) return say('您已被取消参与竞价资格')
    const warning = hasDeposit(session) ? '报名后系统将自动冻结该场次对应的保证金，请保证账户余额充足' : undefined
    // Either sign sends the member through the form. The deposit warning goes along as the form's
    // question, so it is still asked before anything is sent.
    if (is(session.BOUT_OPERATE, 'NO_QUALIFICATION') || is(session.IS_QUALIFICATION_RESTRICTTIONS, 1)) {
      const saved = afterSuccess(reload, 1000, '资质保存成功')
      // `qualify` returns false after a refusal and undefined when no answer came; neither reloads
      // the list.
      return (await qualify(session, warning)) && saved()
    }
    const plain = side === 'buyer' ? '是否确认报名' : '是否确认报名?'
    if (await sure(warning ?? plain))
      await goods.joinBidding({ boutCode: session.BOUT_CODE }, onCodeZero(afterSuccess(reload, 100), explainAtOnce), explainAtOnce)
  }
  const withdraw = (session: Row) => {
    const released = side === 'seller' && hasDeposit(session) ? '操作成功，保证金已释放' : '操作成功'
    return goods.noJoinBidding({ boutCode: session.BOUT_CODE }, onCodeZero(afterSuccess(reload, side === 'buyer' ? 1000 : 100, released)))
  }
  // Both must hold: a status of 30 or 40, and one of the named operates.
  const offered = (session: Row, ...operates: string[]) => is(session.BOUT_STATUS, 30, 40) && is(session.BOUT_OPERATE, ...operates)

  const actions: Action[] = [
    {
      text: '我要报名',
      // A cancelled seller keeps this button, and `join` then answers with a message instead of a
      // request.
      when: s => offered(s, 'JOIN', 'NO_QUALIFICATION') || (side === 'seller' && offered(s, 'CANCEL')),
      run: join,
    },
    { text: '重新报名', when: s => offered(s, 'FAIL_EXAMINE'), run: join },
    {
      text: '取消报名',
      when: s => offered(s, 'UN_EXAMINE', 'NO_DEPOSIT'),
      question: s => (is(s.BOUT_OPERATE, 'UN_EXAMINE') ? '当前竞价正在审核中，是否取消报名？' : '是否取消报名？'),
      run: withdraw,
    },
    { text: '竞价参与', when: s => offered(s, 'QUOTE'), run: s => open(places[side].live, { code: s.BOUT_CODE }) },
  ]
  return actions.map(action => ({ ...action, main: true }))
}
