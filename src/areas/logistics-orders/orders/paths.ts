/**
 * Names the addresses of the order pages; each must equal its key in `pages`, which spells it out
 * again.
 */
export const ORDER_LIST = '/pages/apps/multipleOperations/orderManageMent/orderRegistrationList'
export const ORDER_FORM = '/pages/apps/multipleOperations/orderManageMent/orderRegistrationNew'
export const ORDER_DETAIL = '/pages/apps/multipleOperations/orderManageMent/orderRegistrationDetail'
export const ORDER_GOODS = '/pages/apps/multipleOperations/orderManageMent/goodsList'
