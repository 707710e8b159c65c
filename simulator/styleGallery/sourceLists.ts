// The pieces of the samples that show data sources.
import type { ItemOptions, StyleDataSource } from '@/quorixMobile/style-view/core/types'
import { card, fromSource, item, source } from './design'

/** Keeps the page out of the gateway's envelope. */
export const pageSource = (key: string, path: string, more?: Partial<StyleDataSource>) =>
  source(key, `/portal/auth/${path}`, { responseFunc: 'return res.data', ...more })

export const firstOf = (pageSize: number, kind = '') => ({
  pageFlag: true,
  pageNum: '1',
  pageSize: String(pageSize),
  params: [{ key: 'kind', value: kind }],
})

export const INSET = { paddingLeft: 14, paddingRight: 14 }

/** The activities of the source `key`, each with its day. */
export const datedList = (model: string, key: string, options?: ItemOptions) =>
  item('portal_news_list', model, {
    ...fromSource(key),
    listNumber: 2,
    fieldB: { type: '1', model: 'title', modelName: '活动名称', fontSize: 15 },
    fieldD: { type: '1', model: 'day', modelName: '日期' },
    ...options,
  })

/** A list's title, with a button that runs a page script. */
export const heading = (titleName: string, moreName?: string, functionKey?: string) => ({
  showComponentTitle: '1',
  titleName,
  titleHeight: 44,
  more: moreName && { showMore: true, moreName, type: '4', functionKey },
})

export const listCard = (key: string, options: ItemOptions, cardOptions?: ItemOptions) =>
  card(`${key}Card`, [datedList(key, key, options)], { ...INSET, paddingBottom: 4, ...cardOptions })
