// The texts that a card shows about a record: name and value of each column that displays a text field of the
// form. Columns such as creator and date are left out.
import { asText } from '@/common/text/asText'
import type { StoredRecord } from '../../data/menus/sampleMenu'
import type { Db } from '../service'
import { menuOf, titleOf } from './recordStore'

export const keyFieldsOf = (db: Db, { menuId, texts }: StoredRecord) =>
  menuOf(db, menuId)
    .columns.filter(({ titleType }) => !titleType)
    .map(({ titleKey, titleName }) => ({ name: titleName, value: asText(texts[titleKey]) }))

/**
 * Returns a summary of a record as JSON text. It is for tasks and other work that belongs to the record but
 * has its own title. For the task of a flow the summary is an object, otherwise a list of fields.
 */
export function briefOf(db: Db, record: StoredRecord, taskType?: string) {
  const { titleKey, form } = menuOf(db, record.menuId)
  const name = form.list.find(({ model }) => model === titleKey)?.name ?? ''
  const fields = [{ name, value: titleOf(db, record) }, ...keyFieldsOf(db, record)]
  return JSON.stringify(
    taskType === '02' ? Object.fromEntries(fields.map((field) => [field.name, field.value])) : fields,
  )
}
