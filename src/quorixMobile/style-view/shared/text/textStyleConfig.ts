import { isRecord } from '@/common/json'
import type { StyleLink } from '../links/styleLink'

interface StatusLook {
  value?: string
  textStyle?: TextStyleConfig
  /** Shown in place of the content. */
  label?: string
  disabled?: string
}

/** How a `TextView` looks and acts. The keys of its look are read in `textStyles.ts`. */
export interface TextStyleConfig {
  /** "1": a tap is reported as `clickNative`; otherwise it runs the link or is reported as `click`. */
  textType?: string
  disabled?: boolean
  showLink?: boolean
  url?: StyleLink
  jumpType?: string
  /** "copy", "phone". */
  advFun?: string | string[]
  hiddenText?: boolean
  /** Rich text is shown as its plain text. */
  removeFuwenben?: boolean
  textContentText?: string
  moreStyleList?: StatusLook[]
  showLabel?: boolean
  labelName?: string
  /** The content is a list of tags with commas between them. */
  moreLabel?: boolean
  moreLabelLine?: boolean
  [look: string]: unknown
}

/** Applies whole or not at all: a given configuration gets no defaults. */
export const DEFAULT_TEXT_STYLE: TextStyleConfig = {
  textType: '1',
  labelName: '标签：',
  fontColor: '#333333',
  labelColor: '#333333',
  fontSize: 16,
  labelFontSize: 16,
  fontWeight: 'normal',
  labelWeight: 'normal',
  align: 'left',
  labelAlign: 'flex-end',
  jumpType: '1',
}

const REPLACED_WHILE_ACTIVE = {
  borderTopColor: 'activeBorderColor',
  borderBottomColor: 'activeBorderColor',
  borderLeftColor: 'activeBorderColor',
  borderRightColor: 'activeBorderColor',
  backgroundColor: 'activeBackgroundColor',
  borderRadius: 'activeBorderRadius',
  fontColor: 'activeFontColor',
  fontWeight: 'activeFontWeight',
}

/** The base with the part laid over it at every depth. A list replaces the base's. */
function deepNoMerge(base: Record<string, unknown>, part: Record<string, unknown>): Record<string, unknown> {
  const laidOver = Object.entries(part).map(([key, value]): [string, unknown] => {
    const below = base[key]
    return [key, isRecord(below) && isRecord(value) ? deepNoMerge(below, value) : value]
  })
  return { ...base, ...Object.fromEntries(laidOver) }
}

/** The configuration for a status: true is the active look, a text picks one of the status looks. */
export function resolveTextStyle(config: TextStyleConfig, activeStatus: string | boolean): TextStyleConfig {
  if (activeStatus === false) return config
  if (activeStatus === true) {
    const active = { ...config }
    for (const [key, activeKey] of Object.entries(REPLACED_WHILE_ACTIVE))
      if (config[activeKey]) active[key] = config[activeKey]
    return active
  }

  const status = config.moreStyleList?.find(({ value }) => value === activeStatus)
  if (!status) return config
  return {
    ...deepNoMerge(config, status.textStyle ?? {}),
    ...(status.label && { textContentText: status.label }),
    ...(status.disabled === '1' && { disabled: true }),
  }
}
