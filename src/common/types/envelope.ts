/** The JSON body of every backend answer. */
export interface ResponseEnvelope<Data = unknown, Attach = unknown> {
  /** 200 success, 203 token refused, 404 bad address, 500 server error; screens know further codes. */
  status: number
  message?: string
  data: Data
  attach?: Attach
}

/** Why a request failed: "1" offline, "2" no answer while online, "3" refused by the server. */
export type NetworkType = '1' | '2' | '3'

export interface Paging {
  pageNum: number
  pageSize: number
}

/** The `data` of a paged query. */
export interface Page<Row> {
  list: Row[]
  total?: number
  pageNum?: number
  pages?: number
}
