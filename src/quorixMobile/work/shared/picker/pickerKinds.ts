import type { Paging } from '@/common/types/envelope'
import type { WorkTreeQuery } from '../../types/target'
import { existingItemCategories, targetCategories, type CategorySource } from '../categories/categorySources'

/** The settings of `WorkItemPicker` for one purpose, for example for picking a target. */
export interface PickerKind {
  /**
   * How the user chooses a menu. "panes": the user confirms the menu with a button, and can remove the
   * earlier choice with "清空" (clear). "tree": a single tap is enough.
   */
  chooser: 'panes' | 'tree'
  source: () => CategorySource
  query: (menuId: string, paging: Paging) => WorkTreeQuery
}

const EVERY_ITEM = {
  ...{ workTitle: '', creates: '', parts: '', leaders: '', startTime: '', endTime: '' },
  ...{ leaderList: [], partyList: [], createdList: [] },
}

export const pickerKinds = {
  item: {
    chooser: 'panes',
    source: existingItemCategories,
    query: (menuId, paging) => ({
      ...EVERY_ITEM,
      ...paging,
      menuIdList: [menuId],
      specificCondition: '',
    }),
  },
  target: {
    chooser: 'tree',
    source: targetCategories,
    query: (menuId, paging) => ({ ...EVERY_ITEM, ...paging, menuId }),
  },
} satisfies Record<string, PickerKind>
