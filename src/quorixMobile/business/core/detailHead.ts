import { shortened } from '@/common/text/shortened'
import { $excuteField, $excuteImg, plainTitle } from '@/quorixMobile/foundation/text/recordTitle'
import type { HeadConfig } from '@/quorixMobile/foundation/types/menu'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'

export const NOTHING = '暂无'

/**
 * Returns whether the detail page shows the head of the record (picture, title and facts). Only an explicit
 * setting of the menu hides it.
 */
export const isHeadShown = (config?: HeadConfig) => config?.show === undefined || Boolean(config.show)

function title({ firstLine }: HeadConfig, record: BusinessRecord): string {
  const parts = firstLine?.length
    ? firstLine.map((column) => $excuteField(column, record))
    : [record.keywordValue]
  return shortened(parts.map(plainTitle).filter(Boolean).join('/')) || NOTHING
}

function facts({ secondLine }: HeadConfig, record: BusinessRecord): string[] {
  if (secondLine?.length)
    return secondLine.map(
      (column) => `${column.title ?? ''} ${plainTitle($excuteField(column, record, NOTHING))}`,
    )
  return [
    `创建人：${record.identityName || record.organName || NOTHING}`,
    `创建时间：${$excuteField({ titleType: 'create_date' }, record, NOTHING)}`,
  ]
}

/**
 * Returns the content of a record's head. All texts are plain text. Never render them as HTML: their HTML
 * entities are already decoded, so they could contain tags.
 */
export const headContent = (config: HeadConfig, record: BusinessRecord) => ({
  /** Empty if the record has no picture. Undefined if the head has no place for a picture. */
  picture: config.icon ? $excuteImg(config.icon, record) : undefined,
  title: title(config, record),
  facts: facts(config, record),
})
