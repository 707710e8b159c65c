import type { Ref } from 'vue'
import type { PagingState } from '@/common/use/usePagedList'
import type { Outcome } from '@/quorixMobile/foundation/actions/recordTarget'
import { getChildrenPage } from '@/quorixMobile/foundation/api/businessApi'
import { queryBusinessNoticePage } from '@/quorixMobile/foundation/api/businessNoticeApi'
import { useMenuPages } from '@/quorixMobile/foundation/records/useMenuPages'
import { ANY_ROUTE, type RelatedMenuPage } from '@/quorixMobile/foundation/types/record'
import type { PanelSection } from '../core/detailTabs'

/** The record whose lists these are. */
export interface PanelRecord {
  route: string
  businessId: string
  menuId: string
}

/** What the detail needs of any list; a `PagedList` is one. */
export interface PanelList {
  state: Readonly<Ref<PagingState>>
  /** Above 0, the panel has something to show. */
  total: Readonly<Ref<number>>
  /** While a filter is set the panel stays, also without a match. */
  isFiltered?: Readonly<Ref<boolean>>
  reload(): unknown
}

export interface PanelEntry {
  /** Names the list when it has failed. */
  subject: string
  section: PanelSection
  /** Under this number a menu can switch the panel off. */
  switchNumber?: number
  reloadsOn: Outcome[]
  useList(record: PanelRecord): PanelList
}

/** Any of these may have written a comment, summary, report, dispatch or notice. */
const FEEDBACK: Outcome[] = ['feedbackAdded', 'approvalCreated']

const hasRecords = ({ businessPage }: RelatedMenuPage) => Number(businessPage?.total) > 0

export const PANELS = {
  notices: {
    subject: '通知',
    section: 'wander',
    switchNumber: 8,
    reloadsOn: FEEDBACK,
    useList: ({ businessId, menuId }) =>
      useMenuPages(
        () => queryBusinessNoticePage(ANY_ROUTE, { menuId, relationObjectId: businessId }),
        hasRecords,
      ),
  },
  related: {
    subject: '关联业务',
    section: 'relation',
    reloadsOn: ['childAdded', 'flowStepAdded'],
    useList: ({ route, businessId, menuId }) =>
      useMenuPages(() => getChildrenPage(route, { menuId, parentBusinessId: businessId })),
  },
} satisfies Record<string, PanelEntry>

export type PanelName = keyof typeof PANELS
export type PanelLists = { [Name in PanelName]: ReturnType<(typeof PANELS)[Name]['useList']> }
