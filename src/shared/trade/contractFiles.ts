/** The files of a contract, and the papers of a delivery or settlement, which are sealed one by one. */
import { is } from '@/checks'
import { listOf } from '@/format'
import { stillHere } from '@/navigation'
import { openFileNew, openFromOperation } from '@/phone/files'
import { namesOperation, storedFile } from '@/phone/fileUrl'
import { transactionSynergy } from '@/protocol/trade'
import { sheet } from '@/ui/sheets/sheets'
import { showFiles } from '@/ui/media/viewers'
import type { Row } from '@/ui/screen'
import PapersSheet from './PapersSheet.vue'
import { sign, type SigningTarget } from './signing'

/**
 * Opens a stored file. The server turns its path or address into one to download, which may be that of an operation. Such an answer counts
 * only if what is stored names no operation itself: a member may have written it, and the server has only made it whole.
 */
export const openStored = (URL: unknown, name?: string) =>
  transactionSynergy.getBuyerFileShowFile({ URL }, ({ data }) =>
    storedFile(data) || namesOperation(String(URL)) ? openFileNew(data, name) : openFromOperation(data, name),
  )
const open = ({ URL, FILE_NAME }: Row) => openStored(URL, FILE_NAME)

/** A contract's files. The type says whose contract it is: 1 the buyer's, 2 the seller's, 3 the seller's change of one. */
export const showContractFiles = (type: unknown, SCONTRACT_BILLCODE: unknown) =>
  transactionSynergy.getBuyerFileList({ type, SCONTRACT_BILLCODE }, files => showFiles('附件', listOf(files), open))

/** How the papers of a bill are filed. Only deliveries have an ISTYPE: the side, or an empty text. */
export interface Filed {
  BILL_NO: string
  BILL_TYPE_CODE: string
  ISTYPE?: number | ''
}

/** Shows a bill's papers; those awaiting this side's seal can be sealed. `after` is called once the server accepts a sealing. */
export const showPapers = (filed: Filed, after: () => unknown) =>
  transactionSynergy.getBuyerFileReal(filed, ({ code, data }) => is(code, 0) && show(listOf(data), filed.ISTYPE, after))

async function show(papers: Row[], side: Filed['ISTYPE'], after: () => unknown) {
  const target = ({ BILL_NO, BILL_TYPE_CODE, DEPT_CODE, PKID }: Row): SigningTarget => {
    return { code: BILL_NO, type: BILL_TYPE_CODE, dept: DEPT_CODE, file: PKID, side }
  }
  const isHere = stillHere()
  const chosen = await sheet<Row>(PapersSheet, { papers, open, target, after })
  if (!chosen) return
  await sign(target(chosen))
  // Back from the signing page, reopen the sheet with the same papers.
  if (isHere()) show(papers, side, after)
}
