import { region, type Row } from '../../ui'

/** Where a company lies: the names joined under the key, and each level under the names that the server gives it. */
export const companyRegion = (key: string) =>
  region('企业地址', key, {
    must: true,
    hint: '请选择地址',
    then: (row, places: Row[]) =>
      ['PROVINCE', 'CITY', 'JURISDICTION'].forEach((level, at) => {
        row[`AREA_${level}`] = places[at]?.AREA_NAME ?? ''
        row[`AREA_${level}_CODE`] = places[at]?.AREA_CODE ?? ''
      }),
  })
