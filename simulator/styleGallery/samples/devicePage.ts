/*
 * Shows one machine with its planned inspections. The page parameters select both: the code finds
 * the machine, and the equipment id finds its plans. The buttons on the plan cards send their
 * changes through the shared sources and scripts.
 */
import { inspectionSourcesAndScripts, inspectionCardList } from '../cardPieces'
import { fromSource, item } from '../design'
import { machineRow, machineSource } from '../ledgerPieces'
import type { StyleSample } from '../samples'
import { dataFieldSource } from '../sourceLists'

/**
 * Both sources are reloaded after each change, so the machine's card is updated along with the
 * plans.
 */
const { sources, scripts } = inspectionSourcesAndScripts(['plans', 'machine'])
/**
 * With `dynamicFlag`, `value` is the name of a page parameter and not the value itself:
 * `fromPage('keyword', 'code')` searches for `QH-1001` here.
 */
const fromPage = (key: string, value: string) => ({ params: [{ key, value, dynamicFlag: true }] })

/**
 * The machine source returns a list, so `responseFunc` picks its first entry for the details card.
 */
export default {
  name: '设备详情',
  about: 'One machine, named by the page parameters, and its planned inspection.',
  order: 44,
  objectParam: { equipmentId: 'machine-1', code: 'QH-1001' },
  definition: {
    list: [
      item('details_card', 'machine', { ...fromSource('machine'), ...machineRow, link: undefined }),
      inspectionCardList(),
    ],
    config: {
      backgroundColor: '#f7f8fa',
      dataSource: [
        machineSource('machine', { ...fromPage('keyword', 'code'), responseFunc: 'return res.data.list[0]' }),
        dataFieldSource('plans', 'inspection/plans', fromPage('equipmentId', 'equipmentId')),
        ...sources,
      ],
      eventScript: scripts,
    },
  },
} satisfies StyleSample
