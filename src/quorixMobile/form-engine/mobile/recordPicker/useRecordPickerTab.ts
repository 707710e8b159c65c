import { computed, shallowRef } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { queryBusinessList } from '@/quorixMobile/foundation/api/businessApi'
import { getMenuMetaWithToast, type DialogMenu } from '@/quorixMobile/foundation/api/menuMetaApi'
import { usesConditionTabs } from '@/quorixMobile/foundation/records/queryRules'
import { useListQuery } from '@/quorixMobile/foundation/records/useListQuery'
import { useListTabs } from '@/quorixMobile/foundation/records/useListTabs'
import type { MenuMeta } from '@/quorixMobile/foundation/types/menu'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import { useFilterForm } from '../../host/useFilterForm'
import { withFieldConditions } from '../../shared/recordLink/pickerRules'
import type { LinkQuery } from '../../shared/recordLink/types'

/**
 * The list of records in one tab of the record picker, with its filter form, labels and statuses. If
 * `isPlain` is set, there is only a search, without filters, labels and statuses.
 */
export function useRecordPickerTab(menu: DialogMenu, opener: LinkQuery, isPlain: boolean) {
  const { menuId, queryAll } = menu
  const route = () => menu.instantRoute || ANY_ROUTE
  const meta = shallowRef<MenuMeta>()
  const filter = useFilterForm(isPlain ? '' : menuId)

  const query = useListQuery({
    route,
    firstQuery: { menuId, queryAll, keywordValue: '' },
    request: (type, paging, own) =>
      queryBusinessList(type, { ...withFieldConditions(opener, own), ...paging }),
  })
  const tabs = useListTabs({ menuId, route, meta: () => meta.value, mayStartUnselected: true }, query)

  const hasTabs = computed(() =>
    usesConditionTabs(meta.value)
      ? !tabs.areLabels.value
      : tabs.labels.value.length > 0 || Boolean(tabs.labelsFailure.value),
  )

  async function loadMeta() {
    meta.value = (await getMenuMetaWithToast(menuId)).data
    tabs.setUp()
    // Loads the records again if one of the filter tabs is selected from the start. The first request did not
    // contain the condition of this tab.
    if (tabs.selectedCondition.value) await query.pages.reload()
  }

  void query.pages.reload()
  if (!isPlain) loadMeta().catch(logUnlessShown)

  return { meta, filter, query, tabs, hasTabs }
}
