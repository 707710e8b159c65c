import type { Paging } from '@/common/types/envelope'
import type { WorkTreeQuery } from '../../types/target'
import { itemCategories, targetCategories, type CategorySource } from '../categories/categorySources'

/** What tells one use of the item picker from another. */
export interface PickerKind {
  /** "panes" confirms a menu with a button and offers "清空"; in the "tree" a tap chooses. */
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
    source: itemCategories,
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
