// A relation query sums up records of another menu, filtered by values of this form, into fields of this form.
import type { HttpRequest } from '@/common/http/transport'
import { isRecord } from '@/common/json'
import { emptyValueOf, toKeyString, toSearchCondition } from './values'

export interface RelationFormField {
  model?: string
  type?: string
  /** The field lies in the querying widget's own row. */
  isTable?: boolean
}

interface RelationTerm {
  /** The field of the queried records. */
  depend?: { model?: string }
  operator?: string
  field?: RelationFormField
}

export interface RelationCondition extends RelationTerm {
  fieldType?: 'text' | 'field'
  text?: string
  linkType?: string
}

/** The option `rely`. */
export interface RelationQueryConfig {
  data?: {
    menuId?: string
    modelId?: string
    command?: string
    /** Query on opening an existing record too. */
    isUpdate?: boolean
    /** An empty form field still takes part instead of stopping the query. */
    isEmpty?: boolean
  }
  subLink?: RelationTerm[]
  filter?: { cond?: RelationCondition[] }
}

/** Nothing without conditions, or while a form field that it needs is empty. */
export function buildRelationRequest(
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

/** What an answer gives the target of one link. */
export function relationResult({ depend, field }: RelationTerm, answer: unknown): unknown {
  const empty = emptyValueOf(field?.type)
  if (!isRecord(answer)) return empty
  const result = answer[depend?.model ?? '']
  return result === undefined && empty !== '' ? empty : result
}
