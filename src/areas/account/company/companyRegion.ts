import { levels, region } from '@/ui'

/** Where a company lies: the names joined under the key, and each level under the names that the server gives it. */
export const companyRegion = (key: string) =>
  region('企业地址', key, { must: true, hint: '请选择地址', then: levels('AREA_PROVINCE', 'AREA_CITY', 'AREA_JURISDICTION') })
