import { addUnit, cssSizeUnlessZero } from '@/common/ui/addUnit'
import type { BoxOptions, GridColumn, Length, WidgetOptions } from '../../core/types'

const SIDES = ['Top', 'Right', 'Bottom', 'Left'] as const
type Side = (typeof SIDES)[number]

/** The layout options of a grid. Only the desktop form uses the margins and paddings. */
export type GridOptions = Partial<Record<`${'margin' | 'padding'}${Side}`, Length>> & {
  justify?: 'start' | 'end' | 'center' | 'space-around' | 'space-between' | 'space-evenly'
  align?: 'top' | 'middle' | 'bottom'
}

const lengths = (options: object, kind: string) =>
  SIDES.map((side) => [kind + side, addUnit((options as Record<string, Length>)[kind + side])])

export const gridStyle = (options: WidgetOptions & GridOptions, labelWidth: Length | undefined) => ({
  ...Object.fromEntries([...lengths(options, 'margin'), ...lengths(options, 'padding')]),
  backgroundColor: options.backgroundColor,
  height: cssSizeUnlessZero(options.height),
  '--label-width': addUnit(labelWidth),
})

function borders(options: BoxOptions) {
  const drawn = SIDES.filter((side) => options[`border${side}Width`])
  return Object.fromEntries(
    drawn.map((side) => [
      `border${side}`,
      `${addUnit(options[`border${side}Width`] as Length)} solid ${options[`border${side}Color`] as string}`,
    ]),
  )
}

export const columnStyle = (options: BoxOptions) => ({
  ...borders(options),
  backgroundColor: options.backgroundColor,
  height: cssSizeUnlessZero(options.height),
  ...(options.overflowAuto && { overflow: 'hidden', overflowY: 'auto' as const }),
  ...(options.flexFlag && { display: 'flex', justifyContent: options.justify, alignItems: options.align }),
})

const DEVICE_WIDTHS: Record<string, 'md' | 'sm' | 'xs' | undefined> = { pc: 'md', pad: 'sm', mobile: 'xs' }

/**
 * Returns the widths of a column for the breakpoints of Element Plus. In a preview, all breakpoints get the
 * same width: the one for the previewed device.
 */
export function columnWidths({ span = 24, options }: GridColumn, previewedDevice?: string) {
  const { xs = span, sm = span, md = span, offset, push, pull } = options ?? {}
  const place = { offset: offset || 0, push: push || 0, pull: pull || 0 }
  if (previewedDevice === undefined) return { xs, sm, md, ...place }
  const device = DEVICE_WIDTHS[previewedDevice]
  const width = device && { xs, sm, md }[device]
  return { xs: width, sm: width, md: width, ...place }
}
