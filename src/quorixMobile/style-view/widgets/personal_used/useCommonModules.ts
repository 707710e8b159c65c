import { ref, shallowReactive, shallowRef } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { trustGateways } from '@/common/http/trustedGateways'
import { loadUntilUnchanged } from '@/common/use/loadUntilUnchanged'
import { useReadAgain } from '@/common/use/readAgain'
import { useLatest } from '@/common/use/useLatest'
import * as api from './commonModuleApi'
import type { CommonModule, CommonModuleUnit } from './commonModules'

/**
 * Loads the user's shortcuts in all units immediately, and returns functions to change them. If a change
 * fails, the shortcuts stay as they were.
 */
export function useCommonModules() {
  /** Empty until the shortcuts have loaded. */
  const units = shallowRef<CommonModuleUnit[]>([])
  /** True once the first load has ended, even if it has failed. */
  const isSettled = ref(false)
  const leaving = shallowReactive(new Set<CommonModule['id']>())
  /**
   * Counts the user's changes. If a change ends while the shortcuts are loading, the response may be
   * outdated, and `loadUntilUnchanged` loads them again.
   */
  const changes = ref(0)
  const reads = useLatest()

  async function read(): Promise<void> {
    const isLatest = reads.start()
    const answer = await loadUntilUnchanged(changes, api.getModuleEnterpriseList, isLatest).catch(
      logUnlessShown,
    )
    if (!isLatest()) return
    isSettled.value = true
    if (!answer) return
    const given = answer.data ?? []
    trustGateways(...given.map((unit) => unit.businessDomainGatewayUrl))
    const known = new Map(units.value.map((unit) => [unit.identityId, unit]))
    // Updates the existing unit objects instead of replacing them, because an open editor works with them.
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
    const answer = await api.deleteModuleCommonUsedById(id).catch(logUnlessShown)
    leaving.delete(id)
    changes.value++
    if (answer) unit.moduleList = unit.moduleList.filter((module) => module.id !== id)
  }

  /** Returns true if the shortcuts were saved. */
  async function save(unit: CommonModuleUnit, moduleList: CommonModule[]): Promise<boolean> {
    const { identityId, enterpriseId } = unit
    const answer = await api
      .saveModuleCommonUsed({ identityId, enterpriseId, moduleList })
      .catch(logUnlessShown)
    changes.value++
    if (answer) unit.moduleList = answer.data?.moduleList ?? []
    return Boolean(answer)
  }

  void read()
  useReadAgain(read)
  return { units, isSettled, isLeaving: ({ id }: CommonModule) => leaving.has(id), remove, save }
}

export type CommonModules = ReturnType<typeof useCommonModules>
