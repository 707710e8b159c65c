// To add a sample, put one file into samples/ whose default export is a `Sample`, built with the pieces of
// design.ts. The tests open every sample, and fail while a field type appears in none.
import type { FormConfig, FormDefinition, FormValues } from '@/quorixMobile/form-engine/core/types'

export interface Sample {
  name: string
  /** What there is to try. */
  about: string
  /** Lower comes first. */
  order: number
  /** The menu whose boards and groups its fields offer. */
  menuId?: string
  /** The id of its record, for what works on stored records only. */
  businessId?: string
  definition: FormDefinition
  /** What the desktop form has beside the definition's `config`; its labels have more room in any case. */
  desktopConfig?: FormConfig
  /** A valid record, as it would be stored. */
  values: FormValues
  /** What its record holds beside the fields. */
  recordHead?: FormValues
}

export const samples = Object.values(
  import.meta.glob<Sample>('./samples/*.ts', { eager: true, import: 'default' }),
).sort((a, b) => a.order - b.order)
