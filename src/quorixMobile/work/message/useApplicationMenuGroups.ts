import { computed, ref, shallowRef } from 'vue'
import { useWholeList } from '@/common/use/useWholeList'
import {
  queryDistinctOperatePage,
  queryMyBusinessApplicationList,
} from '@/quorixMobile/foundation/api/applicationTaskApi'
import { getApplicationMenuList, type ApplicationMenu } from '@/quorixMobile/foundation/api/menuMetaApi'

const RECENT_GROUP = { applicationId: 'rencently', applicationName: '最近使用' }
/**
 * The id of an entry in the list of applications that never shows any menus. The server's response for this
 * entry is ignored.
 */
const WITHOUT_MENUS = '-1'

async function requestRecentMenus() {
  const query = { businessType: '3', operateType: '1', pageNum: 1, pageSize: 20 }
  const uses = (await queryDistinctOperatePage(query)).data?.list ?? []
  return {
    data: uses.map(({ businessId, businessName }) => ({ menuId: businessId, menuName: businessName })),
  }
}

/**
 * Returns whether the user can add a record to this menu. Some menus are only links and have no form.
 * Choosing such a menu would show an error, and closing the error would close the whole page.
 */
const canBeAddedTo = ({ linkResourceId, formId }: ApplicationMenu) => !linkResourceId || Boolean(formId)

const withoutMereLinks = (group: ApplicationMenu) => ({
  ...group,
  childMenuList: group.childMenuList?.filter(canBeAddedTo) ?? [],
})

/**
 * Loads the groups of menus from which the user chooses: the recently used menus, and one group for each
 * application that the user may use. If one of the two lists fails to load, the other one is still shown.
 */
export function useApplicationMenuGroups() {
  const recent = useWholeList(requestRecentMenus, selectFirst)
  const applications = useWholeList(() => queryMyBusinessApplicationList({}), selectFirst)
  const businessGroupList = computed(() => [
    ...(recent.rows.value.length ? [RECENT_GROUP] : []),
    ...applications.rows.value,
  ])

  const selectedId = shallowRef<string>()
  const menuList = useWholeList(async () => {
    const { data } = await getApplicationMenuList(selectedId.value ?? '')
    return { data: selectedId.value === WITHOUT_MENUS ? [] : data?.menuList?.map(withoutMereLinks) }
  })

  function clickBusinessGroup(index: number) {
    selectedId.value = businessGroupList.value[index]?.applicationId
    menuList.clear()
    if (selectedId.value && selectedId.value !== RECENT_GROUP.applicationId) void menuList.reload()
  }

  function selectFirst() {
    if (!selectedId.value) clickBusinessGroup(0)
  }

  const isLoading = ref(false)
  const lists = [recent, applications]

  /** Loads the lists that have not been loaded yet, one after the other. */
  async function load() {
    isLoading.value = true
    for (const list of lists) if (list.state.value !== 'finished') await list.reload()
    isLoading.value = false
  }
  void load()

  const failure = computed(() =>
    isLoading.value ? undefined : lists.find(({ state }) => state.value === 'failed')?.failure.value,
  )

  return {
    businessGroupList,
    recentList: recent.rows,
    menuList,
    selectedIndex: computed(() =>
      businessGroupList.value.findIndex((group) => group.applicationId === selectedId.value),
    ),
    recentlyFlag: computed(() => selectedId.value === RECENT_GROUP.applicationId),
    isLoading,
    failure,
    clickBusinessGroup,
    load,
  }
}
