// A menu that switches off the panels below its records (lists of comments, tasks and so on), except the
// panel for summaries. Two panels cannot be switched off: the flow and the related records.
import { customerRecords } from './customerRecords'
import { customerMenu } from './customers'
import type { MenuSeed } from './sampleMenu'

const SWITCHED_OFF = [1, 2, 3, 4, 5, 6, 8, 9, 11, 12]

export default [
  {
    menu: {
      ...customerMenu,
      meta: {
        menuId: 'menu-prospect',
        menuName: '意向客户',
        instantRoute: 'prospect',
        disableActionList: JSON.stringify(Object.fromEntries(SWITCHED_OFF.map((panel) => [panel, true]))),
      },
      children: [],
    },
    records: () =>
      customerRecords()
        .slice(3, 4)
        .map((record) => ({ ...record, id: 'prospect-1', labelIds: [] })),
  },
] satisfies MenuSeed[]
