import type { WorkCategory } from '@/quorixMobile/work/types/category'

/** The categories of tasks, on two levels. */
export const taskCategories: WorkCategory[] = [
  {
    categoryId: 'task-market',
    categoryName: '市场活动',
    childrenList: [
      { categoryId: 'task-expo', categoryName: '展会', childrenList: [] },
      { categoryId: 'task-content', categoryName: '宣传物料', childrenList: [] },
    ],
  },
  {
    categoryId: 'task-sales',
    categoryName: '销售管理',
    childrenList: [
      { categoryId: 'task-contract', categoryName: '合同与回款', childrenList: [] },
      { categoryId: 'task-team', categoryName: '团队建设', childrenList: [] },
    ],
  },
  { categoryId: 'task-office', categoryName: '行政事务', childrenList: [] },
]
