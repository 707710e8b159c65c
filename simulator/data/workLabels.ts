// The labels and saved searches of one sample user. There are labels for targets (goals) and for the work
// collection: the user's list of records, tasks, targets and conversations.
import type { WorkFilter } from '@/quorixMobile/work/types/filter'

const identityId = 'identity-wangfang'

export const collectionLabels = [
  { labelId: 'work-label-1', labelName: '云栖项目', identityId },
  { labelId: 'work-label-2', labelName: '本周要办', identityId },
]

export const targetLabels = [
  { labelId: 'target-label-1', labelName: '年度重点', identityId },
  { labelId: 'target-label-2', labelName: '需要支援', identityId },
]

const search = (number: number, filter: Partial<WorkFilter>) => ({
  id: `search-${number}`,
  identityId,
  searchJson: JSON.stringify(filter),
  isDefault: number === 1,
})

const SALES = { workCategory: 'category-sales', workCategoryName: '客户经营' }

export const savedSearches = [
  search(1, { leaderList: [{ identityId, userName: '王芳' }], statusList: ['1', '2'] }),
  search(2, {
    workTitle: '云栖',
    selectMenuList: [
      { menuId: 'menu-customer', menuName: '客户', ...SALES },
      { menuId: 'menu-visit', menuName: '拜访记录', ...SALES },
    ],
  }),
  search(3, {
    partList: [
      { identityId: 'identity-liqiang', userName: '李强' },
      { identityId: 'identity-zhangmin', userName: '张敏' },
    ],
    startEndResult: { timeInterval: '3001', name: '本月', timeMin: '', timeMax: '' },
  }),
]
