import { shortened } from '@/common/text/shortened'
import { $excuteField, $excuteImg, plainTitle } from '@/quorixMobile/foundation/text/recordTitle'
import type { HeadConfig } from '@/quorixMobile/foundation/types/menu'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'

export const NOTHING = '暂无'

/** A head shows unless its menu says otherwise in so many words. */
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

/** What the head says of a record. The texts are plain: entities are decoded, so they must not be drawn as markup. */
export const headContent = (config: HeadConfig, record: BusinessRecord) => ({
  /** Empty when the record has none; absent when the head shows no picture. */
  picture: config.icon ? $excuteImg(config.icon, record) : undefined,
  title: title(config, record),
  facts: facts(config, record),
})
