// Data that the phone stores and passes to pages.
import type { NativeUserInfo } from '@/common/types/user'
import { styleHome } from './stylePages/customers/home'

/**
 * These records are part of the user data that the shell gives to every page. A page can also request each of
 * them with the bridge call `reload`.
 */
export const homeRecords = {
  businessData: styleHome,
  taskSummaryInfo: { 'unit-1': { undoTaskCount: 3 }, 'unit-2': { undoTaskCount: 1 } },
  companySearchHistory: [],
} satisfies NativeUserInfo

export const position = { latitude: 30.2741, longitude: 120.1551 }
