import { ref } from 'vue'
import { common } from '@/protocol/common'

/** The days per year in the formula of the regulator's fee; undefined until the setting has loaded. */
export function useDayBasis() {
  const basis = ref<unknown>()
  common.getManageBasicSetting({ ALIAS_NAME: 'superviseCostDayRate' }, ({ data }) => (basis.value = data?.data?.superviseCostDayRate))
  return () => basis.value
}
