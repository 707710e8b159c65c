import { computed } from 'vue'
import { settings } from '@/common/settings'
import { storageImageUrl } from '@/common/storage/fileAddresses'
import { queryRegistryCompanyById } from '@/quorixMobile/foundation/api/enterpriseFollowApi'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import type { ObjectParam } from '../../core/types'
import { useResponseFor } from './useResponseFor'

/**
 * Returns the unit that the page is about. If there is none, returns the user's own unit. `owner` contains
 * the widget's props.
 */
export function usePageUnitProfile(owner: { objectParam?: ObjectParam | null }) {
  const store = useAppStore()
  const enterpriseId = computed(() => owner.objectParam?.enterpriseId || store.userInfo?.enterpriseId)
  const { answer, hasFailed, retry } = useResponseFor(() => enterpriseId.value, queryRegistryCompanyById)
  const unit = computed(() => answer.value?.data)
  const isCertified = computed(() => unit.value?.certificationStatus === '2')

  /**
   * Empty until the unit has loaded. Otherwise a certified unit would be displayed as not certified for a
   * moment.
   */
  const certification = computed(() => {
    if (enterpriseId.value && !answer.value) return ''
    return isCertified.value ? '已认证' : '未认证'
  })

  const logo = computed(() =>
    storageImageUrl(owner.objectParam?.registryUrl || settings.registryUrl, unit.value?.enterpriseLogo),
  )

  return {
    enterpriseId,
    unit,
    logo,
    isCertified,
    certification,
    isLoaded: () => !!answer.value,
    hasFailed,
    retry,
  }
}
