import { shallowReactive, shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { trustGateways } from '@/common/http/trustedGateways'
import * as api from './commonModuleApi'
import type { CommonModule, CommonModuleUnit } from './commonModules'

/** The shortcuts of all the user's units, loaded at once. A failed change leaves them as they were. */
export function useCommonModules() {
  /** Empty until they have come. */
  const units = shallowRef<CommonModuleUnit[]>([])
  const leaving = shallowReactive(new Set<CommonModule['id']>())

  async function load() {
    const given = (await api.getModuleEnterpriseList()).data ?? []
    trustGateways(...given.map((unit) => unit.businessDomainGatewayUrl))
    units.value = given.map((unit) => shallowReactive({ ...unit, moduleList: unit.moduleList ?? [] }))
  }

  async function remove(unit: CommonModuleUnit, { id }: CommonModule) {
    if (leaving.has(id)) return
    leaving.add(id)
    const answer = await api.deleteModuleCommonUsedById(id).catch(alreadyShown)
    leaving.delete(id)
    if (answer) unit.moduleList = unit.moduleList.filter((module) => module.id !== id)
  }

  /** Whether it was saved. */
  async function save(unit: CommonModuleUnit, moduleList: CommonModule[]): Promise<boolean> {
    const { identityId, enterpriseId } = unit
    const answer = await api
      .saveModuleCommonUsed({ identityId, enterpriseId, moduleList })
      .catch(alreadyShown)
    if (answer) unit.moduleList = answer.data?.moduleList ?? []
    return Boolean(answer)
  }

  load().catch(alreadyShown)
  return { units, isLeaving: ({ id }: CommonModule) => leaving.has(id), remove, save }
}

export type CommonModules = ReturnType<typeof useCommonModules>
