import type { Look } from '../../shared/box/boxStyles'
import type { ActionCardOptions, KeyedLinesOptions } from '../../shared/cards/cardOptions'
import type { StyleLink } from '../../shared/links/styleLink'
import type { TextStyleConfig } from '../../shared/text/textStyleConfig'

export type CardSlot = 'title' | 'createDate' | 'userPhoto'

export interface ListCardOptions extends ActionCardOptions, KeyedLinesOptions {
  /** The path to the list inside the loaded data. If omitted, the data itself is the list. */
  dataSourceKey?: string
  /** If set, an empty list shows a message. Otherwise nothing is rendered for an empty list. */
  showNoData?: boolean
  itemLink?: StyleLink
  /**
   * Contains an entry for each part of the card, such as the title. `model` is the key of the record's value
   * that is shown there.
   */
  staticList?: Partial<Record<CardSlot, { model?: string }>>
  userPhotoShow?: boolean
  userPhoto?: Look
  createDateShow?: boolean
  createDate?: TextStyleConfig
}

/** Returns a sample record for the page designer. It has a value under each key that the card shows. */
export function sampleRecord({ staticList, dynamicList }: ListCardOptions): Record<string, unknown> {
  return {
    ...Object.fromEntries((dynamicList?.list ?? []).map(({ model = '' }) => [model, '字段值'])),
    [staticList?.title?.model ?? 'title']: '日常检查 · 李强',
    [staticList?.createDate?.model ?? 'createDate']: '2020-10-10',
  }
}
