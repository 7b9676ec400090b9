/** Makes a client from the table of its operations. "Go to definition" on an operation leads to its row. */
import { request, type Call, type Operation } from './request'

type Options = Partial<Omit<Call, 'name' | 'form'>>

/** A component of the server, named by its dotted id. */
export const call = (name: string, options?: Options): Call => ({ name, form: 'component', ...options })
/** A form posted to a path below "qvpaas/", or below the root itself if the path begins with "/". */
export const post = (name: Call['name'], options?: Options): Call => ({ name, form: 'form', ...options })
export const json = (name: string, options?: Options): Call => ({ name, form: 'json', ...options })
export const get = (name: string, options?: Options): Call => ({ name, form: 'get', ...options })

/** `common` holds the defaults for every row of the table. Components send an empty page id by default. */
export function client<Name extends string>(table: Record<Name, Call>, common: Options = {}) {
  const operations = {} as Record<Name, Operation>
  for (const name in table) operations[name] = (...given) => request({ page: '', ...common, ...table[name] }, ...given)
  return operations
}
