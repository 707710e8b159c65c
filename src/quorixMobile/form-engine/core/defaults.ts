import { clone } from '@/common/clone'
import { formatWidgetDate } from './dates'
import type { FormWidget, WidgetOptions } from './types'
import { arrayValueTypes } from './values'

function blankDefault({ defaultType }: WidgetOptions) {
  if (defaultType === 'String') return ''
  return defaultType === 'Object' ? {} : []
}

function dateDefault({ type, defaultValue, defaultNowFlag, valueFormat }: WidgetOptions) {
  if (type === 'daterange' || type === 'datetimerange') return defaultValue || []
  if (defaultNowFlag) return formatWidgetDate(new Date(), valueFormat || 'yyyy-MM-dd HH:mm:ss')
  return defaultValue || ''
}

function designedDefault({ type, options }: FormWidget): unknown {
  if (type === 'blank') return blankDefault(options)
  if (type === 'date') return dateDefault(options)
  if (type === 'associationinput' || type === 'board') return []
  return arrayValueTypes.has(type) ? options.defaultValue || [] : options.defaultValue
}

/**
 * Returns a copy of the field that no longer has the current time as its default value. A fixed default value
 * is kept.
 */
export const withoutDefaultNow = (widget: FormWidget): FormWidget => ({
  ...widget,
  options: { ...widget.options, defaultNowFlag: false },
})

/**
 * Returns a copy of a field's default value. `initData` contains default values from the server. Without
 * `initData`, for example for a new row of a sub-form, the default value comes from the form definition.
 */
export function getFiledDefData(widget: FormWidget, initData?: Record<string, unknown>): unknown {
  const { defaultRemote, defaultRemoteType = '' } = widget.options
  return clone(defaultRemote && initData ? initData[defaultRemoteType] : designedDefault(widget))
}
