/** Repurchase plans: the prices at which a project's goods are taken back. The regulator's clerk keeps one at most for a project. */
import { cents, total } from '../../figures'
import { apart, bareStep, list, type Area } from '../../operations'
import { userNamed, type User } from '../../people'
import { earlier, kind, refuse, take, type Row } from '../../records'
import { DAY, pretend, soon } from '../../seeds'
import { OF_PROJECT, PARTIES, project } from './financing'
import { totals } from './stock'

/**
 * Records at what prices the goods of a running project are bought back, and lists, shows and
 * deletes such plans. `savePlan` reads the project, checks the user, the project's state and the
 * goods lines, then stores the sent figures beside fields taken from the project itself. The seeds
 * call the same `savePlan` as a request does, so they pass the same checks.
 */
const plan = kind('回购计划', 'PROJECT_CODE', PARTIES, {
  keepsKey: true,
  seeds: 0,
  states: '10:已保存',
  steps: [[10, 'delete', 'regulator clerk', null]],
})

/**
 * Both the save and the project list use this test, so a project that already has a plan is
 * neither offered nor accepted.
 */
const isUnplanned = (row: Row) => row.STATUS === 10 && !plan.all.some(each => each.PROJECT_CODE === row.PROJECT_CODE)

function savePlan({ main = {}, goodsList = [] }: Row, me: User) {
  const row = project.read(take('PROJECT_CODE', main), me)
  if (row.parties.regulator !== me.company || me.job !== 'clerk') refuse('您没有此操作的权限')
  if (!isUnplanned(row)) refuse('该项目已有回购计划，或已结束')
  // Lines are compared by MID and weight in order, as in `7:21000,8:21812.5`; the same lines in
  // another order are refused.
  const ids = (lines: Row[]) => lines.map(line => `${line.MID}:${line.GOODS_WEIGHT}`).join()
  if (ids(goodsList) !== ids(row.goodsList)) refuse('物资与项目不符')
  const sent = take('REPURCHASE_REMARK GOODS_WEIGHT_TOTAL GOODS_COUNT_TOTAL REPURCHASE_AMOUNT', main)
  const told = take(`${OF_PROJECT} REPURCHASE_COMPANY_CODE REPURCHASE_COMPANY_NAME`, row)
  // `told` is spread after `sent`, so the project's own fields win over sent ones.
  plan.add({ ...sent, ...told, GOODS_AMOUNT: totals(row).GOODS_AMOUNT, goodsList, CREATE_DATE: soon() }, me, row.parties)
}

// Every third running project has its plan since the day after it began, at 85 % of the pledged prices.
earlier(() => {
  // `i` counts all projects, so places 2, 5 and 8 qualify if they are unplanned.
  for (const row of project.all.filter((row, i) => isUnplanned(row) && i % 3 === 2).reverse()) {
    pretend(new Date(row.APPROVAL_DATE).getTime() + DAY)
    const goodsList = row.goodsList.map((line: Row) => {
      // A price of 768 gives 652.8, which is rounded to 653 before it is multiplied by the weight.
      const price = Math.round(line.GOODS_PRICE * 0.85)
      return { ...line, REPURCHASE_GOODS_PRICE: price, REPURCHASE_GOODS_AMOUNT: cents(price * line.GOODS_WEIGHT) }
    })
    const main = {
      PROJECT_CODE: row.PROJECT_CODE,
      REPURCHASE_REMARK: '逾期15天后按约定单价回购',
      GOODS_WEIGHT_TOTAL: total(goodsList, 'GOODS_WEIGHT'),
      GOODS_COUNT_TOTAL: total(goodsList, 'GOODS_COUNT'),
      REPURCHASE_AMOUNT: total(goodsList, 'REPURCHASE_GOODS_AMOUNT'),
    }
    savePlan({ main, goodsList }, userNamed('regulator'))
  }
})

export const repurchases: Area = {
  'com.quorin.scf.manage.mobile.repurchase.list': list('data.page', plan, 'regulator'),
  'com.quorin.scf.manage.mobile.repurchase.project.list': list('data.page', project, 'regulator', isUnplanned),
  'com.quorin.scf.manage.mobile.repurchase.detail': apart(plan, 'main', 'goodsList'),
  'com.quorin.scf.manage.mobile.repurchase.save': savePlan,
  'com.quorin.scf.manage.mobile.repurchase.delete': bareStep(plan, 'delete'),
}
