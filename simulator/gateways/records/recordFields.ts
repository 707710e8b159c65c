// What a card says of a record: its menu's columns, as names and texts.
import { asText } from '@/common/text/asText'
import type { StoredRecord } from '../../data/menus/sampleMenu'
import type { Db } from '../service'
import { menuOf, titleOf } from './recordStore'

export const keyFieldsOf = (db: Db, { menuId, texts }: StoredRecord) =>
  menuOf(db, menuId)
    .columns.filter(({ titleType }) => !titleType)
    .map(({ titleKey, titleName }) => ({ name: titleName, value: asText(texts[titleKey]) }))

/** For work that belongs to the record but has a title of its own. A flow's task has the fields by name. */
export function briefOf(db: Db, record: StoredRecord, taskType?: string) {
  const { titleKey, form } = menuOf(db, record.menuId)
  const name = form.list.find(({ model }) => model === titleKey)?.name ?? ''
  const fields = [{ name, value: titleOf(db, record) }, ...keyFieldsOf(db, record)]
  return JSON.stringify(
    taskType === '02' ? Object.fromEntries(fields.map((field) => [field.name, field.value])) : fields,
  )
}
