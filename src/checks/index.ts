export * from './codes'
export * from './empty'
export * from './inputs'
export * from './people'
