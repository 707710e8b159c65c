// What the phone itself holds and hands to pages.
import type { NativeUserInfo } from '@/common/types/user'
import { styleHome } from './stylePages/customers/home'

/** Comes with the user record, and again on "reload". */
export const homeRecords = {
  businessData: styleHome,
  taskSummaryInfo: { 'unit-1': { undoTaskCount: 3 }, 'unit-2': { undoTaskCount: 1 } },
  companySearchHistory: [],
} satisfies NativeUserInfo

export const position = { latitude: 30.2741, longitude: 120.1551 }
