import { fromSource, item } from '../design'
import { machineRow, machineSearch, machineSource } from '../ledgerPieces'
import type { StyleSample } from '../samples'

export default {
  name: '查找设备',
  about: 'A keyword filters a data source: try 空压机 or 1012.',
  order: 41,
  definition: {
    list: [
      item('search_list', 'found', {
        ...fromSource('machines'),
        ...machineRow,
        dateFlag: false,
        statisticFlag: false,
        search: { ...machineSearch, searchKey: 'keyword' },
      }),
    ],
    config: { backgroundColor: '#f7f8fa', dataSource: [machineSource('machines')] },
  },
} satisfies StyleSample
