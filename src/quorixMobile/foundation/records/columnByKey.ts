import type { ColumnTitle } from '../types/menu'

const RECORD_FACTS = ['create_date', 'identity_id']

/** The columns of some answers have no type: there the key alone names a fact of the record. */
export const columnByKey = ({ titleKey, titleName }: ColumnTitle): ColumnTitle => ({
  titleKey,
  titleName,
  titleType: RECORD_FACTS.find((fact) => fact === titleKey),
})
