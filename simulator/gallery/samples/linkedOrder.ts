import { order, orderMenu } from '../../data/menus/orders'
import { SAVE, submitButton } from '../design'
import type { Sample } from '../samples'

const { form } = orderMenu

export default {
  name: '采购订单',
  about:
    'Links to records: a customer fills the order, a tree of areas, one picker over two menus. The lines are picked in a batch.',
  order: 35,
  definition: {
    ...form,
    list: [...form.list, submitButton('提交订单')],
    config: { ...form.config, dataSource: [SAVE] },
  },
  values: order(2, '中秋客户礼品', 4).values,
} satisfies Sample
