/*
 * Maps each kind of forecast to its rules; the `Record` type makes the compiler reject a missing
 * kind.
 */
import type { KindName } from '../kinds'
import { direct } from './direct'
import { dispersal } from './dispersal'
import { inPort } from './inPort'
import { receiving } from './receiving'
import type { FormRules } from './rules'
import { transfer } from './transfer'

export const forms: Record<KindName, FormRules> = { receiving, direct, dispersal, inPort, transfer }
