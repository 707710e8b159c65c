// Below a record, there are panels: lists of comments, tasks and so on. This menu switches off all panels
// that can be switched off, except the panel for summaries. The approval steps and the related records cannot
// be switched off.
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
