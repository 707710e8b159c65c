import { shallowRef } from 'vue'
import { useLoad } from '@/common/use/useLoad'
import { toastFailed } from '@/quorixMobile/foundation/http/toastFailed'
import { getCommunityByGateId, getPropertyGate, getTemplateByCommunityId, type PropertyGate } from './yqfkApi'

/**
 * Loads the gate at which the user works, and a hint on how addresses are written in its community. Each
 * request needs the response to the previous one.
 */
export function useAssignedGate() {
  const gate = shallowRef<PropertyGate>()

  const {
    value: addressHint,
    failure,
    reload,
  } = useLoad(async () => {
    let failureText = '获取门岗信息失败'
    try {
      const { data: found } = await getPropertyGate()
      if (!found?.gateId) throw new Error('The answer names no gate.')
      gate.value = found

      failureText = '获取小区信息失败'
      const { data: community } = await getCommunityByGateId(found.gateId)
      if (!community?.communityId) throw new Error('The answer names no community.')

      failureText = '获取模板失败'
      const { data: template } = await getTemplateByCommunityId(community.communityId)
      if (!template) throw new Error('The answer holds no template.')
      return template.templateDesc
    } catch (error) {
      toastFailed(failureText, error)
      throw error
    }
  })

  return { gate, addressHint, failure, reload }
}
