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

/** The unit that someone wants to join, and their place in it. Another unit leaves nothing of the first. */
export function useJoinChoice(type: string) {
  const unit = shallowRef<ChosenUnit>()
  const organ = shallowRef<SelectedOrgan>()
  const postType = shallowRef<UserPostType>()

  const isComplete = computed(() => Boolean(unit.value && (type === ALUMNI_USER || organ.value?.organId)))

  /** Takes a unit as the registry names it. False for one whose gateway could take no application. */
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

  /** For the next page. Absent values are left out: in an address they would become texts. */
  const query = () => ({
    enterpriseId: unit.value?.enterpriseId ?? '',
    enterpriseName: unit.value?.enterpriseName ?? '',
    organId: organ.value?.organId ?? '',
    organName: organ.value?.organName ?? '',
    ...(postType.value && {
      postTypeId: postType.value.postTypeId,
      userPostTypeName: postType.value.postTypeName,
    }),
    domainGatewayUrl: unit.value?.domainGatewayUrl ?? '',
  })

  return { unit, organ, postType, isComplete, choose, query }
}
