import { shallowReactive } from 'vue'
import { logUnlessShown, TransportFailure } from '@/common/http/failure'
import { useReadAgain } from '@/common/use/readAgain'
import { useLatest } from '@/common/use/useLatest'
import * as api from '@/quorixMobile/foundation/api/enterpriseFollowApi'
import { SYSTEM_ERROR } from '@/quorixMobile/foundation/http/policy'

const RECOMMENDED_COUNT = 5

interface Outcome {
  units?: api.ListedUnit[]
  /** The reason why the units could not be loaded, as a text for the user. */
  failure?: string
}

function failureOf(error: unknown): Outcome {
  logUnlessShown(error)
  const isOffline = error instanceof TransportFailure && error.fault === 'network'
  return { failure: isOffline ? '似乎已断开与互联网的链接' : '服务器连接超时' }
}

/**
 * Loads a list of units immediately. While the first load is running, the list has neither `units` nor
 * `failure`.
 */
function useUnitList(request: () => Promise<Outcome>) {
  const list = shallowReactive<Outcome & { load(this: void): Promise<void> }>({ load })
  const reads = useLatest()

  async function load() {
    const isLatest = reads.start()
    list.failure = undefined
    const outcome = await request().catch(failureOf)
    if (!isLatest()) return
    // If a reload fails, the units that are already displayed stay.
    if (outcome.units || !list.units) Object.assign(list, outcome)
  }

  void load()
  useReadAgain(load)
  return list
}

export type UnitList = ReturnType<typeof useUnitList>

export const useRecommendedUnits = (registryUrl: string) =>
  useUnitList(async () => {
    const { data } = await api.getRecommendCompanyList(registryUrl)
    return { units: data?.slice(0, RECOMMENDED_COUNT) ?? [] }
  })

export const useFollowedUnits = () =>
  useUnitList(async () => {
    const { status, message, data } = await api.queryMyFocusEnterprisePage({ pageSize: 10, pageNum: 1 })
    return status === 200 ? { units: data?.list ?? [] } : { failure: message || SYSTEM_ERROR }
  })
