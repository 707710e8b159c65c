// Fills an inner table from the sub-records of a linked record.
import { clone } from '@/common/clone'
import { evalItemCondition } from '@/common/expression/evaluate'
import { isRecord } from '@/common/json'
import type { Row } from './rows'

interface NamedField {
  value?: string
}

export interface InnerBusinessRelation {
  /** Only the records for which it holds become rows. */
  businessExpression?: string
  /** From a field of the record (`dynamicData`) to a column (`formData`). Without any, fields go by their names. */
  dynamicData?: { dynamicData?: NamedField; formData?: NamedField }[]
  /** The column `parentField` gets a link to the record. */
  addParent?: boolean
  parentField?: NamedField
  /** The rows become new records; otherwise they stand for the records that they were made from. */
  addNew?: boolean
}

function fillRow(row: Row, record: Row, relation: InnerBusinessRelation | null | undefined): Row {
  const pairs = relation?.dynamicData?.length
    ? relation.dynamicData.map(({ dynamicData, formData }) => [dynamicData?.value, formData?.value])
    : Object.keys(row).map((model) => [model, model])
  for (const [source, target] of pairs)
    if (source && target && record[source] !== undefined) row[target] = clone(record[source])

  const { businessId, menuId, keyword_value: businessName } = record
  const linkColumn = relation?.addParent && relation.parentField?.value
  if (linkColumn) row[linkColumn] = { businessId, menuId, instantRoute: 'business', businessName }
  if (relation && !relation.addNew) row.businessId = businessId
  return { ...row, delFlag: '0', associationId: businessId }
}

export const rowsFromRecords = (
  relation: InnerBusinessRelation | null | undefined,
  records: unknown,
  newRow: () => Row,
): Row[] =>
  (Array.isArray(records) ? records : [])
    .filter(isRecord)
    .filter((record) => evalItemCondition(relation?.businessExpression, record))
    .map((record) => fillRow(newRow(), record, relation))
