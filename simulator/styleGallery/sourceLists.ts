// Parts for samples that show the data of data sources.
import type { ItemOptions, StyleDataSource } from '@/quorixMobile/style-view/core/types'
import { card, fromSource, item, source } from './design'

/** Creates a data source that returns only the field `data` of a response. */
export const dataFieldSource = (key: string, portalPath: string, more?: Partial<StyleDataSource>) =>
  source(key, `/portal/auth/${portalPath}`, { responseFunc: 'return res.data', ...more })

export const pagedSourceOptions = (pageSize: number, activityKind = '') => ({
  pageFlag: true,
  pageNum: '1',
  pageSize: String(pageSize),
  params: [{ key: 'kind', value: activityKind }],
})

export const INSET = { paddingLeft: 14, paddingRight: 14 }

/**
 * Creates a list of the activities that the data source `sourceKey` returns. Each activity is shown with its
 * date.
 */
export const datedList = (model: string, sourceKey: string, options?: ItemOptions) =>
  item('portal_news_list', model, {
    ...fromSource(sourceKey),
    listNumber: 2,
    fieldB: { type: '1', model: 'title', modelName: '活动名称', fontSize: 15 },
    fieldD: { type: '1', model: 'day', modelName: '日期' },
    ...options,
  })

/**
 * Returns the options for the title of a list. The title can have a button that runs a script of the page.
 */
export const listTitleOptions = (titleName: string, moreName?: string, functionKey?: string) => ({
  showComponentTitle: '1',
  titleName,
  titleHeight: 44,
  more: moreName && { showMore: true, moreName, type: '4', functionKey },
})

export const listCard = (sourceKey: string, options: ItemOptions, cardOptions?: ItemOptions) =>
  card(`${sourceKey}Card`, [datedList(sourceKey, sourceKey, options)], {
    ...INSET,
    paddingBottom: 4,
    ...cardOptions,
  })
