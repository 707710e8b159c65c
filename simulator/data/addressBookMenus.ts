import { ALUMNI, COMPANY, SECOND_COMPANY } from '../world/units'

const fixed = [
  { id: 'ADDRESS_BOOK_0001', name: '组织架构' },
  { id: 'ADDRESS_BOOK_0002', name: '常用联系人' },
]

const ownMenus: Record<string, { id: string; name: string; menuId: string } | undefined> = {
  [COMPANY]: { id: 'ADDRESS_BOOK_1001', name: '客户联系人', menuId: 'menu-contact' },
  [SECOND_COMPANY]: { id: 'ADDRESS_BOOK_1002', name: '团队介绍', menuId: 'menu-tradeTeam' },
  [ALUMNI]: { id: 'ADDRESS_BOOK_1003', name: '校友档案', menuId: 'menu-alumnus' },
}

/**
 * Returns the sections of a company's address book, for example its departments. The first two sections are
 * the same for every company. Some companies have a third section of their own.
 */
export const addressBookMenusOf = (enterpriseId: string) => [
  ...fixed,
  ...[ownMenus[enterpriseId] ?? []].flat(),
]
