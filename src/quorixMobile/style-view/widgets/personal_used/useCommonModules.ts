import { ref, shallowReactive, shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { trustGateways } from '@/common/http/trustedGateways'
import { useReadAgain } from '@/common/use/readAgain'
import * as api from './commonModuleApi'
import type { CommonModule, CommonModuleUnit } from './commonModules'

/** The shortcuts of all the user's units, loaded at once. A failed change leaves them as they were. */
export function useCommonModules() {
  /** Empty until they have come. */
  const units = shallowRef<CommonModuleUnit[]>([])
  /** Whether the first answer has come, or none could be had. */
  const isSettled = ref(false)
  const leaving = shallowReactive(new Set<CommonModule['id']>())
  let changes = 0

  async function load(): Promise<void> {
    const changesBefore = changes
    const given = (await api.getModuleEnterpriseList()).data ?? []
    // The user's own change is newer than this answer.
    if (changes !== changesBefore) return load()
    trustGateways(...given.map((unit) => unit.businessDomainGatewayUrl))
    const known = new Map(units.value.map((unit) => [unit.identityId, unit]))
    // An open editor works on the units that it was given.
    units.value = given.map((unit) =>
      Object.assign(known.get(unit.identityId) ?? shallowReactive({ ...unit }), {
        ...unit,
        moduleList: unit.moduleList ?? [],
      }),
    )
  }

  async function remove(unit: CommonModuleUnit, { id }: CommonModule) {
    if (leaving.has(id)) return
    leaving.add(id)
    const answer = await api.deleteModuleCommonUsedById(id).catch(alreadyShown)
    leaving.delete(id)
    changes++
    if (answer) unit.moduleList = unit.moduleList.filter((module) => module.id !== id)
  }

  /** Whether it was saved. */
  async function save(unit: CommonModuleUnit, moduleList: CommonModule[]): Promise<boolean> {
    const { identityId, enterpriseId } = unit
    const answer = await api
      .saveModuleCommonUsed({ identityId, enterpriseId, moduleList })
      .catch(alreadyShown)
    changes++
    if (answer) unit.moduleList = answer.data?.moduleList ?? []
    return Boolean(answer)
  }

  const read = () => load().catch(alreadyShown)
  void read().then(() => (isSettled.value = true))
  useReadAgain(read)
  return { units, isSettled, isLeaving: ({ id }: CommonModule) => leaving.has(id), remove, save }
}

export type CommonModules = ReturnType<typeof useCommonModules>
