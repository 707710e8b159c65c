// Data that the phone stores and passes to pages.
import type { NativeUserInfo } from '@/common/types/user'
import { styleHome } from './stylePages/customers/home'

/**
 * The shell gives these data to every page, as a part of the user data. A page can also request each of them
 * again with the bridge call `reload`.
 */
export const homeRecords = {
  businessData: styleHome,
  taskSummaryInfo: { 'unit-1': { undoTaskCount: 3 }, 'unit-2': { undoTaskCount: 1 } },
  companySearchHistory: [],
} satisfies NativeUserInfo

export const position = { latitude: 30.2741, longitude: 120.1551 }
