// To add a sample, create a file in samples/ whose default export is a `StyleSample`, and build it with the
// functions of design.ts. The tests open every sample.
import type { HostRecords, ObjectParam, StyleDefinition } from '@/quorixMobile/style-view/core/types'

export interface StyleSample {
  name: string
  /** Says what developers can try with this sample. The gallery shows this text. */
  about: string
  /** The gallery sorts the samples by this number, lowest first. */
  order: number
  definition: StyleDefinition
  objectParam?: ObjectParam
  businessData?: HostRecords
}

export const styleSamples = Object.values(
  import.meta.glob<StyleSample>('./samples/*.ts', { eager: true, import: 'default' }),
).sort((a, b) => a.order - b.order)
