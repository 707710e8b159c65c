import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'

/** What a host may ask of the desktop's designer. */
export interface DesignerOperations {
  saveData: () => void
  /** The record as a save would send it. */
  getCurrentViewData: () => ErpScene
  cancel: () => void
}

const names = ['saveData', 'getCurrentViewData', 'cancel'] as const satisfies (keyof DesignerOperations)[]

/** The designer's code comes late: until then nothing happens. */
export const forwardOperations = (designer: () => DesignerOperations | null) =>
  Object.fromEntries(
    names.map((name) => [name, (...args: []) => designer()?.[name](...args)]),
  ) as unknown as DesignerOperations
