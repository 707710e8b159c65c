import {
  collectionCategories,
  resultCategories,
  targetCategories,
  type CategorySource,
} from '../categories/categorySources'

/** The settings of `AddFlow` for one purpose, for example for adding a target. */
export interface AddFlowBuild {
  title: string
  picker: 'panes' | 'tree'
  source: (type?: string) => CategorySource
  /** If set, a tap on the category "任务" (task) opens the native app's task editor. */
  createsTasks?: boolean
  /**
   * What happens when the user cancels the form. If true, the list of menus is shown again. If false, the
   * flow ends.
   */
  returnsToPicker: boolean
  /**
   * How long `AddFlow` waits before it emits its last events, in milliseconds, so that the closing animation
   * can finish. `dismissed`: after the user has closed the list of menus. `done`: after the form has closed.
   */
  pauses?: { dismissed: number; done: number }
  /** The events after a save, in the order in which they are emitted. */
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
