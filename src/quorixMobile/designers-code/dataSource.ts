export interface DataSourceParam {
  key?: string
  /** With `dynamicFlag`, the name under which the value is looked up. */
  value?: unknown
  dynamicFlag?: boolean
}

/** A request as a designer declares it in a form or a style page. */
export interface DataSource {
  key: string
  method?: string
  url?: string
  params?: DataSourceParam[]
  headers?: DataSourceParam[]
  pageFlag?: boolean
  pageNum?: number | string
  pageSize?: number | string
  auto?: boolean
  timedRefresh?: boolean
  /** In seconds. */
  intervalTime?: number | string
  locationFlag?: boolean
  addToken?: boolean
  requestFunc?: string
  responseFunc?: string
  errorFunc?: string
}
