import { computed, shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { toast } from '@/common/ui/toast'
import { useBusy } from '@/common/use/useBusy'
import { readDefinition } from '@/quorixMobile/form-engine/core/readDefinition'
import type { FormDefinition } from '@/quorixMobile/form-engine/core/types'
import { getSearchFormJson } from '@/quorixMobile/foundation/api/menuMetaApi'
import { isApplied } from '@/quorixMobile/foundation/records/queryRules'
import type { SearchCondition } from '@/quorixMobile/foundation/types/query'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'

/** A menu's filter form, fetched when it is first wanted, and what was last confirmed in it. */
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
    count: computed(() => conditions.value.filter(isApplied).length),
    /** Whether there is a form to show. Without one the next call asks again. */
    async prepare(this: void): Promise<boolean> {
      if (!definition.value) await run(fetchForm).catch(alreadyShown)
      return Boolean(definition.value)
    },
    keep(this: void, confirmed: FieldValues, found: SearchCondition[]) {
      values.value = confirmed
      conditions.value = found
    },
  }
}
