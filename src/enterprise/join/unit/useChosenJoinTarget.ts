import { computed, shallowRef } from 'vue'
import { trustGateways } from '@/common/http/trustedGateways'
import type { UserPostType } from '@/common/types/organs'
import type { SelectedOrgan } from '@/common/types/people'
import { toast } from '@/common/ui/toast'
import type { RegistryUnitHit } from '@/smallModules/api/unitRegistryApi'
import { ALUMNI_USER } from './joinTexts'

export interface ChosenUnit extends RegistryUnitHit {
  domainGatewayUrl: string
}

/**
 * The unit, organisation and post type that the user chooses. When the user chooses another unit, the
 * organisation and the post type are cleared.
 */
export function useChosenJoinTarget(type: string) {
  const unit = shallowRef<ChosenUnit>()
  const organ = shallowRef<SelectedOrgan>()
  const postType = shallowRef<UserPostType>()

  const isComplete = computed(() => Boolean(unit.value && (type === ALUMNI_USER || organ.value?.organId)))

  /**
   * Chooses a unit. Returns false if the unit has no gateway, because it then cannot receive applications.
   * Alumni can choose any unit, because they apply on another page.
   */
  function choose(hit: RegistryUnitHit): boolean {
    const { domainGatewayUrl = '' } = hit
    if (!domainGatewayUrl && type !== ALUMNI_USER) {
      toast('该单位尚未开通在线加入')
      return false
    }
    trustGateways(domainGatewayUrl)
    unit.value = { ...hit, domainGatewayUrl }
    organ.value = undefined
    postType.value = undefined
    return true
  }

  /** Returns the query for the next page. */
  const query = () => ({
    enterpriseId: unit.value?.enterpriseId ?? '',
    enterpriseName: unit.value?.enterpriseName ?? '',
    organId: organ.value?.organId ?? '',
    organName: organ.value?.organName ?? '',
    postTypeId: postType.value?.postTypeId,
    userPostTypeName: postType.value?.postTypeName,
    domainGatewayUrl: unit.value?.domainGatewayUrl ?? '',
  })

  return { unit, organ, postType, isComplete, choose, query }
}
