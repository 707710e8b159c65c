import type { StyleWidget } from '@/quorixMobile/style-view/core/types'
import { ACCENT, text } from '../data/stylePages/customers/pieces'
import { column, grid } from './design'

const MIDDLE = { flex: true, align: 'center', height: 46, heightUnit: 'px' }

/**
 * Creates a title bar with a widget in its right corner, for example a menu. The bar has no back button,
 * because the gallery already has one.
 */
export function headBar(title: string, corner: StyleWidget): StyleWidget {
  const name = text('headName', title, {
    fontColor: '#ffffff',
    fontSize: 17,
    fontWeight: 600,
    marginLeft: 16,
  })
  const columns = [
    column([name], { ...MIDDLE, span: 21 }),
    column([corner], { ...MIDDLE, justify: 'center', span: 3 }),
  ]
  return grid('head', columns, { backgroundColor: ACCENT })
}
