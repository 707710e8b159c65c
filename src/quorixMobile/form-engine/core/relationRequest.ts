// A "relation query" asks the server for totals of other records, for example the sum of all orders of a
// customer. This file creates the request and reads the results. The values of form fields are the filters.
import type { HttpRequest } from '@/common/http/transport'
import { isRecord } from '@/common/json'
import { valueKinds } from './valueKinds'
import { emptyValueOf, toKeyString, toSearchCondition } from './values'

export interface RelationFormField {
  model?: string
  type?: string
  /** True if the field is a column of a table, and the widget with the query is in the same row. */
  isTable?: boolean
}

interface RelationTerm {
  /**
   * The field whose values are added up or compared. It belongs to the queried records, for example the
   * orders.
   */
  depend?: { model?: string }
  operator?: string
  field?: RelationFormField
}

export interface RelationCondition extends RelationTerm {
  fieldType?: 'text' | 'field'
  text?: string
  linkType?: string
}

/** The settings of a relation query, as they are stored in the widget option `rely`. */
export interface RelationQueryConfig {
  data?: {
    menuId?: string
    modelId?: string
    command?: string
    /** If set, the request is also sent when the user opens an existing record. */
    isUpdate?: boolean
    /** If set, the request is sent even if a form field that is used as a filter is empty. */
    isEmpty?: boolean
  }
  subLink?: RelationTerm[]
  filter?: { cond?: RelationCondition[] }
}

/**
 * Creates the request for a relation query. Returns undefined if the query has no conditions.
 * If a form field that is used as a filter is empty, the result depends on `isEmpty`. If `isEmpty` is set,
 * the request is created anyway. If not, the result is undefined.
 */
export function buildRelationTotalsRequest(
  { data = {}, subLink = [], filter }: RelationQueryConfig,
  valueOf: (field: RelationFormField) => unknown,
): HttpRequest | undefined {
  if (!filter?.cond?.length) return undefined
  const searchList: object[] = []
  for (const { fieldType, depend, field, text, operator, linkType } of filter.cond) {
    const searchKey = depend?.model
    if (!searchKey) continue
    if (fieldType === 'text') searchList.push({ operator, searchKey, searchValue: text ?? '', linkType })
    if (fieldType !== 'field' || !field?.model) continue
    const value = valueOf(field)
    if (!data.isEmpty && !toKeyString(field.type, value)) return undefined
    searchList.push({ ...toSearchCondition(searchKey, field.type, value), operator, linkType })
  }
  const { menuId, modelId, command } = data
  const resultList = subLink.map(({ depend, operator }) => ({
    resultKey: depend?.model,
    resultType: operator,
  }))
  return {
    url: '/erp/business/auth/business/aggregation/query',
    method: 'POST',
    data: { menuId, modelId, command, resultList, searchList },
  }
}

/**
 * Returns true if the total is 0 when the response contains none. Example: a new employee has not taken any days
 * off yet.
 * Fields without `search` in `valueKinds`, such as radio buttons, are sent as empty filters. The server then finds
 * nothing, whatever the user has chosen. So the total is unknown.
 */
export function isZeroIfMissing({ operator, field }: RelationTerm, { filter }: RelationQueryConfig): boolean {
  const isTotal = operator === 'sum' || operator === 'count'
  const isSentToServer = ({ fieldType, field: source }: RelationCondition) =>
    fieldType !== 'field' || !!valueKinds.get(source?.type ?? '')?.search
  return isTotal && emptyValueOf(field?.type) === '' && !!filter?.cond?.every(isSentToServer)
}

/** Reads one result from the response, for the field of the form that shows it. */
export function relationResult({ depend, field }: RelationTerm, answer: unknown): unknown {
  const empty = emptyValueOf(field?.type)
  if (!isRecord(answer)) return empty
  const result = answer[depend?.model ?? '']
  return result === undefined && empty !== '' ? empty : result
}
