import type { LauncherGroup } from '../launcher'

const detail = (id: string) => `/memorandum/showDetails/sch/${id}/1/%20/1/1/:token`

export default {
  title: '备忘录 · 列表与详情',
  subject: 'memos',
  order: 3,
  entries: [
    { name: '搜索我的备忘', icon: 'search', path: '/memorandum/search/1/:token' },
    { name: '搜索我委托的', icon: 'search', path: '/memorandum/search/2/:token' },
    { name: '搜索委托给我的', icon: 'search', path: '/memorandum/search/3/:token' },
    { name: '批量删除备忘', icon: 'delete-o', path: '/memorandum/editMemorandumList/1/:token' },
    { name: '批量删除委托', icon: 'delete-o', path: '/memorandum/editMemorandumList/2/:token' },
    { name: '备忘详情', icon: 'notes-o', path: detail('memo-visit') },
    { name: '语音备忘详情', icon: 'volume-o', path: detail('memo-voice') },
    { name: '不可编辑的备忘', icon: 'eye-o', path: detail('memo-read-only') },
    {
      name: '消息里的备忘',
      icon: 'chat-o',
      path: '/memorandum/messageDialog/memoDetails/memo-weekly/:token',
    },
    { name: '已分派的备忘', icon: 'todo-list-o', path: '/memorandum/memodetail/memo-assigned' },
    { name: '已调度的备忘', icon: 'cluster-o', path: '/memorandum/memodetail/memo-dispatched' },
    { name: '已委托的备忘', icon: 'friends-o', path: '/memorandum/memodetail/memo-entrusted' },
  ],
} satisfies LauncherGroup
