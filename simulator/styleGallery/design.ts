// Helper functions for the style samples. They create widgets and other entries in the format in which the
// page designer stores them. The `key` of an entry is always the same as its `model`.
import type {
  ItemOptions,
  StyleColumn,
  StyleDataSource,
  StyleOptions,
  StyleTab,
  StyleWidget,
} from '@/quorixMobile/style-view/core/types'

/**
 * Creates a widget. To let TypeScript check the widget's own options, name their type:
 * `item<TextOptions>('text', 'title', { … })`.
 */
export const item = <OwnOptions = unknown>(
  type: string,
  model: string,
  options?: ItemOptions & NoInfer<OwnOptions>,
): StyleWidget => ({ type, key: model, model, options: { ...options } })

export const divider = (model: string, options?: ItemOptions): StyleWidget =>
  item('divider', model, { lineWidth: 1, lineColor: '#ebedf0', ...options })

/** Creates a column. It is as wide as the row, unless the options contain a `span` of less than 24. */
export const column = (list: StyleWidget[], options?: StyleOptions): StyleColumn => ({
  list,
  options: { span: 24, ...options },
})

export const grid = (model: string, columns: StyleColumn[], options?: ItemOptions): StyleWidget => ({
  ...item('grid', model, options),
  columns: columns.map((one, index) => ({ key: `${model}_${index}`, ...one })),
})

/** Creates a white box with margins and round corners. */
export const card = (model: string, list: StyleWidget[], options?: ItemOptions): StyleWidget =>
  grid(model, [column(list)], {
    backgroundColor: '#ffffff',
    borderRadius: 10,
    marginTop: 12,
    marginLeft: 12,
    marginRight: 12,
    ...options,
  })

export const tab = (label: string, list: StyleWidget[], more?: Partial<StyleTab>): StyleTab => ({
  name: label,
  label,
  list,
  ...more,
})

export const tabs = (model: string, list: StyleTab[], options?: ItemOptions): StyleWidget => ({
  ...item('tabs', model, { type: 'line', ...options }),
  tabs: list,
})

export const report = (model: string, rows: StyleColumn[][], options?: ItemOptions): StyleWidget => ({
  ...item('report', model, options),
  rows: rows.map((columns) => ({ columns })),
})

export const inline = (model: string, list: StyleWidget[], options?: ItemOptions): StyleWidget => ({
  ...item('inline', model, options),
  list,
})

export const template = (model: string, list: StyleWidget[], options?: ItemOptions): StyleWidget => ({
  ...item('template', model, options),
  list,
})

// The following functions and constants say where a widget gets its data from. Spread one of them into the
// widget's options.

const fromMenu = (loadType: string, menuId: string, route: string) => ({
  initDataType: '3',
  loadType,
  componentBusinessId: menuId,
  componentInstantRoute: route,
})

export const firstRecordOptions = (menuId: string, instantRoute: string) =>
  fromMenu('1', menuId, instantRoute)

export const recordsOptions = (menuId: string, instantRoute: string, recordCount: number) => ({
  ...fromMenu('2', menuId, instantRoute),
  listNumber: recordCount,
})

export const pagedRecordsOptions = (menuId: string, instantRoute: string, pageSize?: number) => ({
  ...fromMenu('3', menuId, instantRoute),
  pageSize,
})

export const PAGE_RECORD = { initDataType: '3', loadType: '4' }

export const fromSource = (key: string) => ({ initDataType: '2', remoteDataSource: key })

/** Creates a data source. By default, it sends a GET request with the user's token when the page opens. */
export const source = (key: string, url: string, more?: Partial<StyleDataSource>): StyleDataSource => ({
  key,
  url,
  method: 'GET',
  auto: true,
  addToken: true,
  ...more,
})
