import {
  collectionCategories,
  resultCategories,
  targetCategories,
  type CategorySource,
} from '../categories/categorySources'

/**
 * Settings for `AddFlow`, the component in which the user adds work: first choose a menu, then fill in the
 * form. There is one set of settings for each purpose, for example for adding a target.
 */
export interface AddFlowBuild {
  title: string
  picker: 'panes' | 'tree'
  source: (type?: string) => CategorySource
  /** If set, a tap on the category "任务" (task) opens the native app's task editor. */
  createsTasks?: boolean
  /**
   * What happens when the user cancels the form. If true, the user can choose another menu. If false,
   * `AddFlow` closes.
   */
  returnsToPicker: boolean
  /**
   * Delays in milliseconds before `AddFlow` emits its last events. They give the closing animation time to
   * finish.
   * - `dismissed`: after the user has closed the list of menus.
   * - `done`: after a save, or after the native app's task editor was opened.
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
