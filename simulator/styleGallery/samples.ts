// To add a sample, put one file into samples/ whose default export is a `StyleSample`, built with the pieces of
// design.ts. The tests open every sample.
import type { HostRecords, ObjectParam, StyleDefinition } from '@/quorixMobile/style-view/core/types'

export interface StyleSample {
  name: string
  /** What there is to try. */
  about: string
  /** Lower comes first. */
  order: number
  definition: StyleDefinition
  objectParam?: ObjectParam
  businessData?: HostRecords
}

export const styleSamples = Object.values(
  import.meta.glob<StyleSample>('./samples/*.ts', { eager: true, import: 'default' }),
).sort((a, b) => a.order - b.order)
