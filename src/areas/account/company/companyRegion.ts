import { levels, region } from '@/ui'

/** The company's region field: the joined names go under `key`, and each level under the server's field name for it. */
export const companyRegion = (key: string) =>
  region('企业地址', key, { must: true, hint: '请选择地址', then: levels('AREA_PROVINCE', 'AREA_CITY', 'AREA_JURISDICTION') })
