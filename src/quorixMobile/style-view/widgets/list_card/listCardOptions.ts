import type { Look } from '../../shared/box/boxStyles'
import type { ActionCardOptions, KeyedLinesOptions } from '../../shared/cards/cardOptions'
import type { StyleLink } from '../../shared/links/styleLink'
import type { TextStyleConfig } from '../../shared/text/textStyleConfig'

export type CardSlot = 'title' | 'createDate' | 'userPhoto'

export interface ListCardOptions extends ActionCardOptions, KeyedLinesOptions {
  /** The path of the list inside the model's data; without it the data is the list. */
  dataSourceKey?: string
  /** Without it an empty list draws nothing at all. */
  showNoData?: boolean
  itemLink?: StyleLink
  /** The key of the record that each slot shows. */
  staticList?: Partial<Record<CardSlot, { model?: string }>>
  userPhotoShow?: boolean
  userPhoto?: Look
  createDateShow?: boolean
  createDate?: TextStyleConfig
}

/** For the designer's canvas, under whatever keys the card is bound to. */
export function sampleInspection({ staticList, dynamicList }: ListCardOptions): Record<string, unknown> {
  return {
    ...Object.fromEntries((dynamicList?.list ?? []).map(({ model = '' }) => [model, '字段值'])),
    [staticList?.title?.model ?? 'title']: '日常检查 · 李强',
    [staticList?.createDate?.model ?? 'createDate']: '2020-10-10',
  }
}
