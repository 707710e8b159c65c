// Style pages for the menus in `menus/styledCustomers.ts`: the head (a summary at the top of each record) and
// the dashboard.
import { card, column, grid, recordsOptions } from '../../../styleGallery/design'
import { styledMenus } from '../../menus/styledCustomers'
import type { StylePageSeed } from '../stylePages'
import { ACCENT, customerRows, customerSummary, GREY, heading, text } from './pieces'

const head = {
  list: [
    grid('head', [column([customerSummary])], {
      backgroundColor: ACCENT,
      paddingBottom: 12,
    }),
  ],
}

const figure = (model: string, value: string, name: string) =>
  column(
    [
      text(model, value, { fontSize: 22, fontWeight: 600, fontColor: ACCENT, align: 'center' }),
      text(`${model}Name`, name, { fontSize: 13, fontColor: GREY, align: 'center' }),
    ],
    { span: 8 },
  )

const figures = [
  figure('amount', '86.4', '合同额（万元）'),
  figure('paid', '72%', '回款率'),
  figure('visits', '14', '本年拜访'),
]

const dashboard = {
  list: [
    card('figures', [
      heading('figuresTitle', '经营概况'),
      grid('row', figures, { paddingTop: 12, paddingBottom: 16 }),
    ]),
    card(
      'peers',
      [
        heading('peersTitle', '同类客户'),
        customerRows('peerList', recordsOptions('menu-customer', 'customer', 3)),
      ],
      { marginBottom: 12 },
    ),
  ],
}

export default [
  ...styledMenus.map(({ route, name, keeps }) => ({
    styleId: `style-head-${route}`,
    styleName: name,
    menuId: `menu-${route}`,
    keeps,
    definition: head,
  })),
  { styleId: 'style-dashboard', styleName: '客户仪表盘', definition: dashboard },
] satisfies StylePageSeed[]
