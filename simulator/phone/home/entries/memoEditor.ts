import type { LauncherGroup } from '../launcher'

const edit = (id: string, selectType: string) => `/memorandum/editDetails/sch/${id}/${selectType}/%20/0/1`

export default {
  title: '备忘录 · 编辑',
  subject: 'memos',
  order: 2,
  entries: [
    { name: '新建日程', icon: 'add-o', path: '/memorandum/toAddPage/:token' },
    { name: '编辑带附件的日程', icon: 'edit', path: edit('memo-visit', '1') },
    { name: '编辑重复日程', icon: 'replay', path: edit('memo-weekly', '1') },
    { name: '编辑语音备忘', icon: 'volume-o', path: edit('memo-voice', '1') },
    { name: '编辑无时间的备忘', icon: 'notes-o', path: edit('memo-no-start', '0') },
  ],
} satisfies LauncherGroup
