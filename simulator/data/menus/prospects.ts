// A menu whose records show only a few panels. (Panels are the lists of comments, tasks and so on below a
// record.) It switches off every panel that can be switched off, except the panel for summaries.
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
