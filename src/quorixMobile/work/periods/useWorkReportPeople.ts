import { computed, ref, shallowRef } from 'vue'
import { moment, type Moment } from '@/common/time/moment'
import type { SelectedUser } from '@/common/types/people'
import { usePagedList } from '@/common/use/usePagedList'
import { queryWorkReportStatistic } from '@/quorixMobile/foundation/api/taskStatisticApi'
import type { WorkReportPersonRow, WorkReportQuery } from '@/quorixMobile/foundation/types/workReport'
import { PERIOD_TYPES, periodLabel, periodRange, periodStartAfter, type PeriodType } from './period'

const OWN = '1'
const TEAM = '2'

export const REPORT_TABS = [
  { name: OWN, title: '我的' },
  { name: TEAM, title: '团队' },
]

/**
 * The state of the work report page: the chosen period, tab and members, and the people with their numbers.
 */
export function useWorkReportPeople() {
  const tab = ref(OWN)
  const type = ref<PeriodType>('date')
  const date = shallowRef(moment())
  const members = shallowRef<SelectedUser[]>([])
  const label = computed(() => periodLabel(type.value, date.value))
  const isTeam = computed(() => tab.value === TEAM)

  /**
   * The parameters of the request that loads the people. Once `targetIdentityId` or `identityIds` is set, all
   * later requests also contain it, even if they do not need it.
   */
  const query: WorkReportQuery = {
    targetIdentityId: '',
    ...periodRange(type.value, date.value),
    queryType: OWN,
  }

  const people = usePagedList<WorkReportPersonRow & { id: string }>({
    keyOf: ({ id }) => id,
    async load(paging) {
      const { data } = await queryWorkReportStatistic({ ...query }, paging)
      return { ...data, list: (data?.list ?? []).map((row) => ({ ...row, id: row.identityId })) }
    },
  })

  /**
   * Loads the people and their numbers for the chosen period. The old rows are removed immediately. Otherwise
   * they would be shown under the label of the new period until the response arrives.
   */
  function reload() {
    Object.assign(query, periodRange(type.value, date.value), { queryType: tab.value })
    if (isTeam.value) query.identityIds = members.value.map(({ identityId }) => identityId)
    people.clear()
    return people.reload()
  }
  void reload()

  function showTab(name: string) {
    tab.value = name
    void reload()
  }

  function showType(name: PeriodType) {
    type.value = name
    void reload()
  }

  function showDate(chosen: Moment) {
    date.value = chosen
    void reload()
  }

  function narrowTo(chosen: SelectedUser[]) {
    members.value = chosen
    void reload()
  }

  /** Returns the query and the title for the page with the details of one person. */
  function lookAt({ identityId, identityName = '' }: WorkReportPersonRow) {
    query.targetIdentityId = identityId
    const typeName = PERIOD_TYPES.find(({ name }) => name === type.value)?.title ?? ''
    return { query: { ...query }, title: identityName + label.value + typeName }
  }

  return {
    tab,
    type,
    date,
    label,
    isTeam,
    isNarrowed: computed(() => isTeam.value && members.value.length > 0),
    people,
    reload,
    showTab,
    showType,
    showDate,
    step: (steps: number) => showDate(periodStartAfter(type.value, date.value, steps)),
    narrowTo,
    lookAt,
  }
}
