import type { CSSProperties } from 'vue'
import { asIs, borders, boxStyle, font, paddings, styleOf, type Look } from '../../shared/box/boxStyles'
import type { Choice } from '../../shared/choices/chipLook'
import { resolveTextStyle, type TextStyleConfig } from '../../shared/text/textStyleConfig'

export type DateSelectType = 'year-month' | 'date' | 'datetime'

/** One condition of a more panel. */
export interface ConditionItem {
  label?: string
  /** Its key in the condition map. */
  value?: string
  selectType?: 'checkbox' | 'radio' | 'input' | 'date'
  /** The data source whose answer's `data` are its choices. */
  remoteDataSource?: string
  /** The two keys of a date range. */
  startValue?: string
  endValue?: string
  dateSelectType?: DateSelectType
}

/** A single list, and the quick bar. There "1" allows one chip at a time, anything else several. */
export interface ListButton {
  label?: string
  value?: string
  conditionType?: '1'
  list?: Choice[]
}

export interface MoreButton {
  label?: string
  value?: string
  conditionType: '2'
  list?: ConditionItem[]
}

export type TopButton = ListButton | MoreButton

export type QuickEntry = Omit<ListButton, 'conditionType'> & { conditionType?: string }

/** A widget's `condition` block; its other keys are the bar's box. */
export interface ConditionConfig extends Look {
  topButton?: {
    buttonList?: TopButton[]
    buttonStyle?: Look
    conditionButtonStyle?: Look
    conditionTitle?: Look
  }
  bottomButton?: { buttonList?: QuickEntry[]; buttonStyle?: TextStyleConfig }
}

const buttonStyle = (look: Look): CSSProperties => ({
  ...boxStyle(look),
  ...paddings(look),
  ...borders(look, 'border', 'solid'),
  ...font(look),
})

export const textColor = (look: Look, isActive: boolean) =>
  styleOf({ color: isActive ? asIs(look.activeFontColor) || 'var(--theme-strong)' : asIs(look.fontColor) })

export const topButtonStyle = (look: Look, isActive: boolean) => ({
  ...buttonStyle(look),
  ...textColor(look, isActive),
})

export const chipStyle = (look: Look, isActive: boolean) => buttonStyle(resolveTextStyle(look, isActive))

export const fieldStyle = (look: Look) =>
  styleOf({
    borderTopColor: asIs(look.borderTopColor),
    borderRightColor: asIs(look.borderRightColor),
    borderBottomColor: asIs(look.borderBottomColor),
    borderLeftColor: asIs(look.borderLeftColor),
  })
