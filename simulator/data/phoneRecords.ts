// What the phone itself holds and hands to pages.
import type { NativeUserInfo } from '@/common/types/user'
import { styleHome } from './stylePages/customers/home'

/** Comes with the user record, and again on "reload". */
export const homeRecords = {
  businessData: styleHome,
  taskSummaryInfo: { 'unit-1': { undoTaskCount: 3 }, 'unit-2': { undoTaskCount: 1 } },
  companySearchHistory: [],
} satisfies NativeUserInfo

export const addressBook = [
  { name: '李强', company: '青禾科技有限公司', phone: ['13800000002'] },
  { name: '孙悦', company: '远山贸易有限公司', phone: ['13900000011', '057188880000'] },
  { name: '周宁', company: '', phone: ['13900000012'] },
]

export const position = { latitude: 30.2741, longitude: 120.1551 }
