import { computed, ref, shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { addLabel, getLabelList } from '@/quorixMobile/foundation/api/businessLabelApi'
import type { BusinessLabel } from '@/quorixMobile/foundation/types/query'
import type { ListProps } from '../listProps'
import { conditionLabelsOf } from '../listRules'
import type { ListMenu } from '../useListMenu'
import type { ListQuery } from '../useListQuery'

interface Tab {
  name: string
  /** Puts the tab into the query. */
  apply(): void
}

/** The tabs of a list: either conditions that the designer wrote, or 全部, 我的 and the labels that users keep. */
export function useListTabs(props: ListProps, menu: ListMenu, query: ListQuery) {
  const conditions = computed(() => conditionLabelsOf(menu.meta.value))
  const labels = shallowRef<BusinessLabel[]>([])
  const selected = ref(0)
  const isPersonal = props.queryPersonalFlag === '1'

  const labelTab = (name: string, labelId = '', isMine = isPersonal): Tab => ({
    name,
    apply: () => query.change({ labelId, queryPersonalFlag: isMine ? '1' : '' }),
  })

  const all = computed<Tab[]>(() =>
    conditions.value.length
      ? conditions.value.map(({ name, key, value }) => ({
          name,
          apply: () => query.setCondition(key, value),
        }))
      : [
          labelTab('全部'),
          ...(isPersonal ? [] : [labelTab('我的', '', true)]),
          ...labels.value.map(({ labelName, labelId }) => labelTab(labelName, labelId)),
        ],
  )

  /** Labels only ever join at the end, so the selected tab keeps its place whichever answer comes first. */
  function append(more: BusinessLabel[]) {
    const known = new Set(labels.value.map(({ labelId }) => labelId))
    labels.value = [...labels.value, ...more.filter(({ labelId }) => !known.has(labelId))]
  }

  async function loadLabels() {
    append((await getLabelList(menu.route.value, menu.id)).data ?? [])
  }

  /** Once the menu is known, and before the first page is asked for. */
  function setUp() {
    if (!conditions.value.length) return void loadLabels().catch(alreadyShown)
    selected.value = Math.max(
      0,
      conditions.value.findIndex(({ checked }) => checked),
    )
    all.value[selected.value]?.apply()
  }

  function select(index: number) {
    selected.value = index
    all.value[index]?.apply()
    void query.pages.reload()
  }

  async function add(labelName: string) {
    const { data: labelId } = await addLabel(menu.route.value, { menuId: menu.id, labelName })
    append([{ labelId, labelName }])
  }

  return {
    all,
    labels,
    selected,
    areLabels: computed(() => !conditions.value.length),
    selectedCondition: computed(() => conditions.value[selected.value]),
    isAdding: ref(false),
    setUp,
    select,
    add,
  }
}

export type ListTabs = ReturnType<typeof useListTabs>
