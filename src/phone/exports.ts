/** In a browser: downloads a table exported by the server and saves it as a spreadsheet. */
import { dateFormat, type Row } from '@/format'
import { download, isPlatform } from './http'
import { say } from './messages'

interface Export {
  params?: Row
  token?: string
  fileName?: string
  /** Without `fileName`, the name is this prefix, the date and a random number. */
  prefix?: string
  /** The name of the action in the success or failure message. */
  text?: string
}

export const exportExcel = (address: string, what: Export = {}) => save(`${address}?${new URLSearchParams(what.params)}`, what)
export const exportExcelPost = (address: string, what: Export = {}) => save(address, what, JSON.stringify(what.params ?? {}))

async function save(address: string, { token = '', fileName, prefix = '', text = '导出' }: Export, body?: string) {
  const headers = { source: 'PC', ...(isPlatform(address) && { token }), ...(body && { 'content-type': 'application/json' }) }
  try {
    const answer = await download(address, { method: body ? 'POST' : 'GET', headers, body })
    if (answer.status !== 200) throw answer
    const link = document.createElement('a')
    link.href = URL.createObjectURL(answer.file)
    link.download = (fileName ?? prefix + dateFormat(Date.now(), 'yyyyMMdd') + Math.floor(Math.random() * 10_000)) + '.xlsx'
    link.click()
    setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
    say(text + '成功')
  } catch {
    say(text + '失败')
  }
}
