/**
 * The parties of the business. A bill names its parties by role ("buyer seller"), and each role is played by a company; most
 * roles have a company of the same name. Trading companies buy and sell, ship and store, so seeds let them take turns.
 */

const pairs = [
  ['buyer', 'seller'],
  ['seller', 'buyer'],
  ['buyer', 'seller'],
  ['borrower', 'seller'],
] as const

const offices = ['borrower', 'funder', 'guarantor', 'regulator', 'keeper']

/** The platform's own company: the partner where a bill has one party only. */
export const house = 'house'

/** The company that plays a role in the given round of seeds. */
export function playing(part: string, round: number): string {
  if (offices.includes(part)) return part
  return pairs[round % pairs.length]![part === 'seller' ? 1 : 0]
}

/** The company on the other side of a new bill, when the bill names none. */
export const partnerOf = (company: string, part: string) => (offices.includes(part) ? part : company === 'seller' ? 'buyer' : 'seller')

/** For each role, the fields that hold the party's name, each paired with the field that holds its code. */
const known: Record<string, string> = {
  buyer: 'CUSTOMER_NAME=CUSTOMER_CODE BUYER_NAME=BUYER_CODE DATAS_CUSTOMERNAME=DATAS_CUSTOMER',
  seller: 'SUPPLIER_NAME=SUPPLIER_CODE DATAS_SUPPLIERNAME=DATAS_SUPPLIER OWNER_NAME=OWNER_CODE',
  shipper: 'CUSTOMER_NAME=CUSTOMER_CODE',
  borrower: 'FINANCE_COMPANY_NAME=FINANCE_COMPANY_CODE',
  funder: 'FUNDER_COMPANY_NAME=FUNDER_COMPANY_CODE',
  guarantor: 'GUARANTOR_COMPANY_NAME=GUARANTOR_COMPANY_CODE',
  regulator: 'SUPERVISOR_COMPANY_NAME=SUPERVISOR_ORGCODE JGF_ORG_NAME=JGF_ORG_CODE',
  keeper: 'WAREHOUSE_COMPANY_NAME=WAREHOUSE_COMPANY_CODE CCF_ORG_NAME=CCF_ORG_CODE',
  maker: 'MEMBER_NAME=MEMBER_CODE COMPANY_NAME=COMPANY_CODE',
  // The other party, from the requesting company's point of view.
  partner: 'ORG_NAME=ORG_CODE DATAS_BALCORPNAME=DATAS_BALCORP INNER_COMPANY_NAME=INNER_COMPANY_CODE',
}

const fields = Object.fromEntries(
  Object.entries(known).map(([part, pairs]) => [part, pairs.split(' ').map(pair => pair.split('=') as [name: string, code: string])]),
)
export const knownAs = (part: string) => fields[part] ?? []
