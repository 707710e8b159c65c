import type { LauncherGroup } from '../launcher'

const result = (id: string) => `/memorandum/memodetail/${id}`

// For each way to hand over a memo, the first entry opens the page for the handover. The second opens the
// details of the memo, so that developers can check the result.
export default {
  title: '备忘录 · 分派、调度与委托',
  subject: 'memos',
  order: 4,
  entries: [
    { name: '分派备忘', icon: 'todo-list-o', path: '/memorandum/immediate/memo-gifts' },
    { name: '分派结果', icon: 'eye-o', path: result('memo-gifts') },
    { name: '调度备忘', icon: 'cluster-o', path: '/memorandum/dispatch/memo-invoice' },
    { name: '调度结果', icon: 'eye-o', path: result('memo-invoice') },
    { name: '委托备忘', icon: 'friends-o', path: '/memorandum/entrust/sch/memo-lease/:token' },
    { name: '委托结果', icon: 'eye-o', path: result('memo-lease') },
    { name: '委托两条备忘', icon: 'friends-o', path: '/memorandum/entrust/sch/memo-books,memo-lunch' },
  ],
} satisfies LauncherGroup
