import { isRecord } from '@/common/json'
import type { DataOptions, Size } from '../../core/types'
import type { BoundSourceOptions } from '../../shared/sources/useBoundSources'

export interface SelectChoice {
  text: string
  value: string | number
}

export interface SelectOptions extends BoundSourceOptions, DataOptions {
  modelData?: {
    /** The request parameter that carries the choice. */
    model?: string
    defaultValue?: string | number
    options?: SelectChoice[]
    labelKey?: string
    valueKey?: string
    placeholder?: string
    /** "1": the placeholder stays the title after a choice. */
    placeholderType?: string
    /** "1": the choices are loaded again at every opening. */
    initDataRefelash?: string
  }
  conditionStyle?: {
    color?: string
    fontWeight?: Size
    fontSize?: Size
    activeColor?: string
    /** "2": the title at one end of the bar and the arrow at the other. */
    styleType?: string
    justifyContent?: string
    /** "1": no arrow. */
    hiddenIcon?: string
  }
}

export function choicesOf({ initDataType, modelData = {} }: SelectOptions, data: unknown): SelectChoice[] {
  if (initDataType !== '2') return modelData.options ?? []
  const rows = Array.isArray(data) ? data.filter(isRecord) : []
  const [labelKey, valueKey] = [modelData.labelKey || 'label', modelData.valueKey || 'value']
  return rows.map((row) => ({ text: row[labelKey], value: row[valueKey] }) as SelectChoice)
}
