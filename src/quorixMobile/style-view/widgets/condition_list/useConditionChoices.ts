import { shallowReactive } from 'vue'
import { isRecord } from '@/common/json'
import { useStyleView } from '../../runtime/inject'
import type { Choice } from '../../shared/choices/chipLook'
import type { ConditionItem } from './conditionOptions'

/**
 * Loads the choices for the conditions in the panel of a `MoreButton`. Each data source is requested only
 * once. If the request fails, it is sent again when the user opens the panel the next time.
 */
export function useConditionChoices() {
  const page = useStyleView()
  const lists = shallowReactive(new Map<string | undefined, Choice[] | 'loading'>())

  async function load(key: string) {
    lists.set(key, 'loading')
    const body = await page._sendRequest(key).catch(() => undefined)
    if (isRecord(body) && Array.isArray(body.data)) lists.set(key, body.data.filter(isRecord))
    else lists.delete(key)
  }

  return {
    loadMissing(items: ConditionItem[]) {
      for (const { remoteDataSource: key } of items) if (key && !lists.has(key)) void load(key)
    },
    isLoading: (item: ConditionItem) => lists.get(item.remoteDataSource) === 'loading',
    conditionButtonList(item: ConditionItem): Choice[] {
      const list = lists.get(item.remoteDataSource)
      return Array.isArray(list) ? list : []
    },
  }
}

export type ConditionChoices = ReturnType<typeof useConditionChoices>
