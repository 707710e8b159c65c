// A card shows some fields of a record, each with its name and its text. It does not show columns such as the
// creator and the date.
import { asText } from '@/common/text/asText'
import type { StoredRecord } from '../../data/menus/sampleMenu'
import type { Db } from '../service'
import { menuOf, titleOf } from './recordStore'

export const keyFieldsOf = (db: Db, { menuId, texts }: StoredRecord) =>
  menuOf(db, menuId)
    .columns.filter(({ titleType }) => !titleType)
    .map(({ titleKey, titleName }) => ({ name: titleName, value: asText(texts[titleKey]) }))

/**
 * Returns a summary of a record as JSON text. Tasks and other work about the record show this summary. It
 * contains the title of the record, because the work has its own title. For the task of a flow (type "02"),
 * the summary is an object. For all others, it is a list of fields.
 */
export function recordSummaryJson(db: Db, record: StoredRecord, taskType?: string) {
  const { titleKey, form } = menuOf(db, record.menuId)
  const name = form.list.find(({ model }) => model === titleKey)?.name ?? ''
  const fields = [{ name, value: titleOf(db, record) }, ...keyFieldsOf(db, record)]
  return JSON.stringify(
    taskType === '02' ? Object.fromEntries(fields.map((field) => [field.name, field.value])) : fields,
  )
}
