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
}

export const addFlowBuilds = {
  collection: {
    title: '添加工作',
    picker: 'panes',
    source: collectionCategories,
    createsTasks: true,
    returnsToPicker: true,
  },
  target: {
    title: '创建目标',
    picker: 'tree',
    source: targetCategories,
    returnsToPicker: false,
  },
  result: {
    title: '创建报告',
    picker: 'tree',
    source: resultCategories,
    returnsToPicker: true,
  },
} satisfies Record<string, AddFlowBuild>
