/** How values are written. The digests stand apart, in `format/digests`. */
export * from './chinese'
export * from './dates'
export * from './goods'
export * from './lines'
export * from './numbers'
export * from './refusals'
export * from './states'
export * from './tenders'
