import { pastOrders } from '../../data/formLookups'
import { defineService, ok } from '../service'

interface AggregationQuery {
  resultList: { resultKey: string; resultType?: string }[]
  searchList: { searchKey: string; searchValue?: unknown; checkedList?: unknown[] }[]
}

/**
 * Calculates one result from the values of a column: their sum, their number, or, for any other type, the
 * last value.
 */
function aggregate(values: unknown[], resultType: string | undefined) {
  if (resultType === 'sum') return values.reduce<number>((sum, value) => sum + Number(value), 0)
  return resultType === 'count' ? values.length : values.at(-1)
}

export default defineService('business', (app, db) => {
  app.post('/erp/business/auth/business/aggregation/query', async (c) => {
    const { resultList, searchList } = await c.req.json<AggregationQuery>()
    const found = db(pastOrders).filter((order) =>
      searchList.every(({ searchKey, searchValue, checkedList = [] }) =>
        [searchValue, ...checkedList].includes(order[searchKey]),
      ),
    )
    if (!found.length) return ok()
    const column = (key: string) => found.map((order) => order[key])
    const results = resultList.map(({ resultKey: key, resultType }) => [
      key,
      aggregate(column(key), resultType),
    ])
    return ok(Object.fromEntries(results))
  })
})
