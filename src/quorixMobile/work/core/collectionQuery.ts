// The tabs of the work collection page (a user's list of records, tasks, targets and chats), and the request
// that each tab sends.
import type { Paging } from '@/common/types/envelope'
import type { AssembleLabel, WorkAssembleQuery } from '@/quorixMobile/foundation/types/work'
import type { WorkFilter } from '../types/filter'
import type { WorkTab } from '../types/tab'
import { filterQuery } from './filterQuery'

export const RECENT = '002'
export const PINNED = '003'
const LABELLED = '004'

const RECENT_PAGE_SIZE = 30

const FIXED_TABS: WorkTab[] = [
  { label: '全部', value: 'ALL' },
  { label: '最近使用', value: RECENT, isSinglePage: true },
  { label: '我关注的', value: '001' },
  { label: '我的', value: '005' },
]

export const collectionTabs = (labels: AssembleLabel[]): WorkTab[] => [
  ...FIXED_TABS,
  ...labels.map(({ labelId, labelName }) => ({ label: labelName, value: labelId, labelId })),
]

export const isRecentTab = ({ labelId, value }: WorkTab) => !labelId && value === RECENT

export const collectionQuery = (
  tab: WorkTab,
  filter: WorkFilter,
  paging: Paging,
  parentWorkId = '',
): WorkAssembleQuery => ({
  parentWorkId,
  ...paging,
  quickFilter: tab.labelId ? LABELLED : tab.value,
  labelId: tab.labelId ?? '',
  ...filterQuery(filter),
  workCategory: '',
  menuId: '',
  ...(isRecentTab(tab) && { pageSize: RECENT_PAGE_SIZE, workStatusList: [] }),
})
