import { computed, shallowRef } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { toast } from '@/common/ui/toast'
import { useBusy } from '@/common/use/useBusy'
import { readDefinition } from '@/quorixMobile/form-engine/core/readDefinition'
import type { FormDefinition } from '@/quorixMobile/form-engine/core/types'
import { getSearchFormJson } from '@/quorixMobile/foundation/api/menuMetaApi'
import { hasSearchValue } from '@/quorixMobile/foundation/records/queryRules'
import type { SearchCondition } from '@/quorixMobile/foundation/types/query'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'

/**
 * Loads the filter form of a menu when the user first needs it, and keeps the values that the user has
 * confirmed.
 */
export function useSearchFilter(menuId: () => string) {
  const definition = shallowRef<FormDefinition>()
  const values = shallowRef<FieldValues>({})
  const conditions = shallowRef<SearchCondition[]>([])
  const { busy, run } = useBusy()

  async function fetchForm() {
    const text = menuId() ? (await getSearchFormJson(menuId())).data : undefined
    definition.value = readDefinition(text)
    if (!definition.value) toast('暂无筛选条件')
  }

  return {
    definition,
    values,
    isFetching: busy,
    count: computed(() => conditions.value.filter(hasSearchValue).length),
    /**
     * Loads the form if necessary, and returns whether it can be shown. If it cannot be shown, the next call
     * tries to load it again.
     */
    async prepare(this: void): Promise<boolean> {
      if (!definition.value) await run(fetchForm).catch(logUnlessShown)
      return Boolean(definition.value)
    },
    keep(this: void, confirmed: FieldValues, found: SearchCondition[]) {
      values.value = confirmed
      conditions.value = found
    },
  }
}
