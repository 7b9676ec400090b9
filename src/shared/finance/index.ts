/**
 * What the finance areas share. `areas/financing/application/Applications.vue` is a whole list written with it.
 *
 * Clients    `supply` and `regulator`; a client of one area lies in that area's api.ts.
 * Login      `useFinanceLogin()` tells who the user is to the finance service: `user`, and `isBorrower`.
 * Lists      `useFinanceList({ ask, search: byProject, filters })`. A to-do tile's state: `preset: askedState()` is reapplied at each
 *            show, `start: askedState()` applies once. A list that ends with a short page says `paging: 'pageNo'`.
 * States     `when: inState(5, 8)`; `:tone="tones({ done: [100], rejected: [10] })"`; `versionOf(row)` gives MID and TIMEMD5.
 * Workflow   `workflow({ code, may, waiting, approving, traced, refresh })` gives the actions submit, reject(send), withdraw,
 *            approve and trace. Where one differs: `{ ...withdraw, text: '撤回' }`.
 * Decisions  `run: row => askAudit({ send: (form, saved) => api.audit({ ...versionOf(row), ...form }, saved), after: afterSuccess(…) })`
 *            for a list's row; of a page's own record, take the version before. So too `askRejection` and `askConfirmation`; `decide`
 *            for a sheet with other fields. It stays open until `saved`; where only code 0 counts, pass `onCodeZero(saved)`.
 *            `showAuditResult(row, 'FUNDER_AUDIT')` and `showLines` are read-only.
 *            A funder's audit is `askFunderAudit`, or `useFunderRole().askSignedAudit` where the funder signs what it passes.
 * Signing    `api.createSignContract(record, toSigning(PATH, { save: (ids, saved) => api.save({ ...bill, ...ids }, saved), list }))`.
 *            PATH's row in the page table loads `SigningPage.vue`. Ticket and company name are taken from the answer, and nothing is
 *            stored. Called within a decision's `send`, the sheet reopens if the user comes back without signing.
 * Goods      `<GoodsCard :rows />`, with `title`, `lines`, `quality`, `nameless` and all that a Section takes.
 * Files      `fileLine('附件', 'FILE_PATH')` shows one, `fileField('附件', ['FILE_NAME', 'FILE_PATH'], { must: true })` uploads one,
 *            `await uploadFiles()` several; `openReceiptFile({ CODE })` shows the signed receipt.
 * Projects   `await chooseProject(operation)` gives the chosen row, or nothing.
 */
export * from './api'
export * from './bills'
export * from './decisions'
export * from './files'
export * from './funderRole'
export * from './goods'
export * from './lists'
export * from './login'
export * from './projects'
export * from './workflow'
export { idsOf, toSigning, type Signing, type SigningIds } from './signing'
export { default as GoodsCard } from './GoodsCard.vue'
