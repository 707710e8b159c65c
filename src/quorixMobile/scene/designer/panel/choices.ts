// The choices of the lists in the property panel.
import type { Choice } from './fields'

/** Creates choices whose text is the same as the stored value. */
export const plain = (...values: string[]): Choice[] => values.map((value) => ({ text: value, value }))

/** Creates choices from an object with the text for each stored value. */
export const choices = (texts: Record<string, string>): Choice[] =>
  Object.entries(texts).map(([value, text]) => ({ text, value }))

/** The colours that every colour picker offers. */
export const COLOURS =
  `#000000 #5c5c5c #EBEEF5 #8a8a8a #a1a1a1 #b8b8b8 #e5e5e5 #ff4500 #ff8c00 #ffd700 #90ee90 #00ced1
  #1e90ff #1879FF #2779be #c71585 #ffffff`.split(/\s+/)

export const FONT_SIZES: Choice[] = Array.from({ length: 13 }, (_, index) => ({
  text: String(12 + index),
  value: `${12 + index}px`,
}))
export const BORDER_WIDTHS = choices({ '0px': '无', '1px': '1', '2px': '2', '3px': '3', '4px': '4' })
export const BORDER_STYLES = choices({ solid: '实线', dashed: '虚线', dotted: '点线', double: '双线' })

export const WEIGHTS = plain('normal', 'bold', 'bolder', 'lighter')
export const TITLE_WEIGHTS = plain('normal', 'bold')

export const LEGEND_ICONS = choices({
  '': '默认',
  circle: '圆形',
  rect: '方形',
  roundRect: '方形带圆角',
  triangle: '三角形',
  diamond: '菱形',
  arrow: '箭头',
})
export const PIE_LEGEND_ICONS = plain('circle', 'rect', 'roundRect', 'triangle', 'diamond', 'pin', 'arrow')
export const BAR_LABEL_PLACES = choices({
  top: '顶部',
  left: '左边显示',
  right: '右边显示',
  bottom: '底部显示',
  inside: '里面显示',
})
export const PIE_LABEL_PLACES = choices({ outside: '外层', inside: '内部', center: '中心' })
