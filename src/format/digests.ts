/** Password hashes. Import this file only where a hash is computed: the libraries are large. */
import { md5 } from 'js-md5'
import { sm3 } from 'sm-crypto-v2'

export const getMd5 = (text: string) => md5(text)
export const getSm3 = (text: string) => sm3(text).toUpperCase()
