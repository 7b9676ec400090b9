/**
 * What the screens of contracts, orders, fulfilment and workbench share:
 *
 *   ...contractActions('SCONTRACT_BILLCODE', { after: list.find })        签章, 签章完成 and 确认 on a contract's card
 *   confirmContract({ code, type, after })                                the pop-up 合同确认 alone
 *   showContractFiles(type, code), openStored(URL, name)                  files of a contract; one stored file
 *   showPapers({ BILL_NO, BILL_TYPE_CODE, ISTYPE }, list.find)            papers of a delivery or settlement, with 签章 and 签署完成
 *   ...settlementLines({ quantity, noRate, big })                         quantity, prices and tax of a settlement's line
 *   weighed                                                               writes a quantity with the unit of its goods
 *   <GoodsFold :goods :lines />                                           the goods of a bill, folded away on its card
 *
 * Prices, stored goods and tracks are imported from their own files, since their screens need nothing else from here.
 */
export * from './contractFiles'
export * from './contracts'
export { default as GoodsFold } from './GoodsFold.vue'
export * from './settlementLines'
export * from './weighed'
