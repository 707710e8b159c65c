import { phoneStorage } from '@/common/session/textStorage'

// The names of actions and pages in Chinese and English. All other texts are written directly in the
// components.
const base = {
  immediate: '分派任务',
  entrust: '委托',
  dispatch: '调度',
  placeOnFile: '归档',
  task: '任务',
  communicate: '沟通',
  delete: '删除',
  search: '搜索',
  reset: '重置',
  cancel: '取消',
  save: '保存',
  sure: '确定',
  edit: '编辑',
}

const catalogue = {
  zh: {
    base,
    router: { schedule: '备忘列表', daycalender: '日程', daylist: '委托列表', fastInput: '记事本' },
    calendar: { today: '今' },
  },
  en: {
    base,
    router: {
      schedule: 'MemorandumList',
      daycalender: 'Calender',
      daylist: 'Calender List',
      fastInput: 'fastInput',
    },
    calendar: { today: 'Today' },
  },
}

export const messages = phoneStorage.get('language') === 'en' ? catalogue.en : catalogue.zh
