import type { FieldCopyRule } from '@/quorixMobile/form-engine/shared/recordLink/types'

const typed = (model: string) => ({ value: model, type: model.split('_')[0] })

/** A link's rule that copies a field of the linked record into one of the form or row. */
export const copy = (source: string, target = source, relationData?: object): FieldCopyRule => ({
  dynamicData: typed(source),
  formData: typed(target),
  relationData,
})
