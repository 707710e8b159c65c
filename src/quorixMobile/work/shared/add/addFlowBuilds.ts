import {
  collectionCategories,
  resultCategories,
  targetCategories,
  type CategorySource,
} from '../categories/categorySources'

/** What tells one use of the add flow from another. */
export interface AddFlowBuild {
  title: string
  picker: 'panes' | 'tree'
  source: (type?: string) => CategorySource
  /** The task category opens the shell's editor. */
  createsTasks?: boolean
  /** Otherwise a cancelled form ends the flow. */
  returnsToPicker: boolean
  /** The time between the flow's end and its events, in ms: the panel or the form leaves first. */
  pauses?: { dismissed: number; done: number }
  eventsAfterSave: ('save' | 'close')[]
}

export const addFlowBuilds = {
  collection: {
    title: '添加工作',
    picker: 'panes',
    source: collectionCategories,
    createsTasks: true,
    returnsToPicker: true,
    pauses: { dismissed: 100, done: 200 },
    eventsAfterSave: ['save', 'close'],
  },
  target: {
    title: '创建目标',
    picker: 'tree',
    source: targetCategories,
    returnsToPicker: false,
    eventsAfterSave: ['close', 'save'],
  },
  result: {
    title: '创建报告',
    picker: 'tree',
    source: resultCategories,
    returnsToPicker: true,
    eventsAfterSave: ['close', 'save'],
  },
} satisfies Record<string, AddFlowBuild>
