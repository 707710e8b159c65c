// To add a sample, create a file in samples/ whose default export is a `Sample`, and build it with the
// functions of design.ts. The tests open every sample. They also fail if a type of field appears in none of
// the samples.
import type { FormConfig, FormDefinition, FormValues } from '@/quorixMobile/form-engine/core/types'

export interface Sample {
  name: string
  /** Says what developers can try with this sample. The gallery shows this text. */
  about: string
  /** The gallery sorts the samples by this number, lowest first. */
  order: number
  /** The id of the menu whose boards and groups users can select in the form. */
  menuId?: string
  /** The id of the sample's record. Some features only work with stored records and need it. */
  businessId?: string
  definition: FormDefinition
  /**
   * Additional `config` settings for the desktop form. The gallery already sets wider labels for every
   * sample.
   */
  desktopConfig?: FormConfig
  /** The values of a valid record, in the form in which they are stored. */
  values: FormValues
  /** What the sample's record contains besides the values of its fields, such as its creator. */
  recordHead?: FormValues
}

export const samples = Object.values(
  import.meta.glob<Sample>('./samples/*.ts', { eager: true, import: 'default' }),
).sort((a, b) => a.order - b.order)
