// The collection's labels and the targets' labels are two sets with the same fields.
import {
  deleteAssembleLabel,
  queryMyAssembleLabelList,
  saveAssembleLabel,
} from '@/quorixMobile/foundation/api/workAssembleApi'
import type { AssembleLabel } from '@/quorixMobile/foundation/types/work'
import { deleteTargetLabel, queryMyTargetLabelList, saveTargetLabel } from '../../api/workTargetApi'

export interface LabelApi {
  list: () => Promise<{ data?: AssembleLabel[] | null }>
  /** With an empty `id` it adds a label, and answers that label's id. */
  save: (label: { id: string; labelName: string }) => Promise<{ data: string }>
  remove: (labelId: string) => Promise<unknown>
}

export const collectionLabels: LabelApi = {
  list: queryMyAssembleLabelList,
  save: saveAssembleLabel,
  remove: deleteAssembleLabel,
}

export const targetLabels: LabelApi = {
  list: queryMyTargetLabelList,
  save: saveTargetLabel,
  remove: deleteTargetLabel,
}
