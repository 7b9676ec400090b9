import { ref } from 'vue'
import { common } from '@/protocol/common'

/** How many days a year has in the regulator's fee; nothing until the setting has come. */
export function useDayBasis() {
  const basis = ref<unknown>()
  common.getManageBasicSetting({ ALIAS_NAME: 'superviseCostDayRate' }, ({ data }) => (basis.value = data?.data?.superviseCostDayRate))
  return () => basis.value
}
