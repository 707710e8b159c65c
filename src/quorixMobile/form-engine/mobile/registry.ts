import type { WidgetEntry } from '../runtime/defineWidget'
import { createWidgetRegistry } from '../runtime/widgetRegistry'

const entries = import.meta.glob<WidgetEntry>('./widgets/*/entry.ts', { eager: true, import: 'default' })

export const mobileWidgets = createWidgetRegistry(Object.values(entries))

/** The types that designers can put into a phone form. One without a widget says so; any other shows nothing. */
export const MOBILE_TYPES: ReadonlySet<string> = new Set(
  `input textarea quickreply fuwenben number money radio checkbox select date time daterange numberrange rate
  color switch slider user organ userorgan associationinput provinceCityArea baiduMap board businessgroup
  enterprise applicationSelect businessinput businessobject thirdPlugins fileupload imageupload evaluate progress
  validatecode table innerbusiness blocktitle imgnotice notice text html button`.split(/\s+/),
)
