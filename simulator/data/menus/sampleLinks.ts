import type { FieldCopyRule } from '@/quorixMobile/form-engine/shared/recordLink/types'

const typed = (model: string) => ({ value: model, type: model.split('_')[0] })

/**
 * Creates a rule for a link field: when the user picks a record, its field `source` is copied into the field
 * `target` of the same form or row.
 */
export const copy = (source: string, target = source, relationData?: object): FieldCopyRule => ({
  dynamicData: typed(source),
  formData: typed(target),
  relationData,
})
