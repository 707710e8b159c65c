import { storageImageUrl } from '@/common/storage/fileAddresses'
import type { Size } from '../../core/types'
import { valueAtPath } from '../../core/valueAtPath'
import { textIfSet, type Look } from '../../shared/box/boxStyles'
import { keysOf, type ListFieldConfig } from '../../shared/fields/fieldValues'
import { getDynamicFieldValue } from '../../shared/fields/getDynamicFieldValue'
import type { PagingOptions } from '../../shared/list/usePagedListFrame'
import type { PagedRow } from '../../shared/list/useRecordOrSourceRows'
import type { TextStyleConfig } from '../../shared/text/textStyleConfig'

type TextField = ListFieldConfig & { textStyle?: TextStyleConfig }

export interface VideoListOptions extends PagingOptions {
  /** Cards are only shown if this is "1". */
  listStyleType?: string
  rowListNumber?: Size
  cardConfig?: Look
  /** The cover of the video. */
  fieldA?: ListFieldConfig & { imgStyle?: Look }
  fieldB?: TextField
  fieldC?: TextField
  /** If "1", `fieldA` contains all pictures, of which a card shows the first. */
  moreImageShow?: string
  /**
   * If set, a tap on a row from a data source opens the link in `detailsLink`. If not set, `detailsLink` is a
   * list of style pages.
   */
  showDynamicDetails?: boolean
  showDetails?: boolean
  showReadFlag?: string
}

/**
 * Returns the cover and the texts for a row of a data source. The cover in the row is an address or a file
 * id.
 */
export function coverAndTextsOf(item: PagedRow, options: VideoListOptions, businessUrl: string) {
  const path = keysOf(options.fieldA).join('.')
  const cover = textIfSet(path && valueAtPath(item, path)) ?? ''
  return {
    fieldA: cover.includes('http') ? cover : storageImageUrl(businessUrl, cover),
    fieldB: getDynamicFieldValue(options.fieldB, item),
    fieldC: getDynamicFieldValue(options.fieldC, item),
  }
}
