/** Makes a client from the table of its operations. "Go to definition" on an operation leads to its row. */
import { request, type Call, type Operation } from './request'

type More = Partial<Omit<Call, 'name' | 'form'>>

/** A component of the server, named by its dotted id. */
export const call = (name: string, more?: More): Call => ({ name, form: 'component', ...more })
/** A form posted to a path below "qvpaas/", or below the root itself if the path begins with "/". */
export const post = (name: Call['name'], more?: More): Call => ({ name, form: 'form', ...more })
export const json = (name: string, more?: More): Call => ({ name, form: 'json', ...more })
export const get = (name: string, more?: More): Call => ({ name, form: 'get', ...more })

/** What is said for the whole client holds for every row that doesn't say otherwise. Components send an empty page id by default. */
export function client<Name extends string>(table: Record<Name, Call>, common: More = {}) {
  const operations = {} as Record<Name, Operation>
  for (const name in table) operations[name] = (...given) => request({ page: '', ...common, ...table[name] }, ...given)
  return operations
}
