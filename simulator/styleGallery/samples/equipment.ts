/*
 * Builds a page where a dropdown for workshops and a condition bar narrow the same list of
 * machines. Selecting a workshop reloads the sources in `BY_WORKSHOP`, while the condition bar
 * belongs to the list itself.
 */
import { ACCENT } from '../../data/stylePages/customers/pieces'
import { divider, fromSource, item } from '../design'
import { choiceSources, machineConditions, machineRow, machineSource } from '../ledgerPieces'
import type { StyleSample } from '../samples'
import { dataFieldSource } from '../sourceLists'

/**
 * The data sources that are reloaded when the user selects a workshop. They receive the selection as the
 * parameter `workshop`.
 */
const BY_WORKSHOP = ['machines']

const workshop = item('search_select', 'workshop', {
  ...fromSource('workshops'),
  modelData: { model: 'workshop', defaultValue: '', placeholder: '全部车间' },
  bindDataSource: { dataSource: BY_WORKSHOP },
  conditionStyle: { fontSize: 17, fontWeight: 600, activeColor: ACCENT, justifyContent: 'left' },
  backgroundColor: '#ffffff',
  paddingLeft: 14,
  paddingRight: 14,
  height: 46,
})

/**
 * `machines` is the key of the data source as well as the model of this list. `BY_WORKSHOP`
 * contains the same key, so a new name has to be entered there too.
 */
const list = item('condition_list', 'machines', {
  ...fromSource('machines'),
  ...machineRow,
  condition: machineConditions,
  pullRefreshDisabled: '1',
})

/**
 * `choiceSources` has to be included because the panel in `machineConditions` gets its kinds and
 * grades from these sources.
 */
export default {
  name: '设备台账',
  about:
    'One dropdown filters the whole page; the paint shop has no machines. The list has a condition bar of its own.',
  order: 40,
  definition: {
    list: [workshop, divider('line'), list],
    config: {
      backgroundColor: '#f7f8fa',
      dataSource: [
        dataFieldSource('workshops', 'ledger/workshops'),
        machineSource('machines'),
        ...choiceSources,
      ],
    },
  },
} satisfies StyleSample
