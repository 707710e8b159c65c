// Requests for labels. The work collection and the targets have separate labels, but both kinds have the same
// fields.
import {
  deleteAssembleLabel,
  queryMyAssembleLabelList,
  saveAssembleLabel,
} from '@/quorixMobile/foundation/api/workAssembleApi'
import type { AssembleLabel } from '@/quorixMobile/foundation/types/work'
import { deleteTargetLabel, queryMyTargetLabelList, saveTargetLabel } from '../../api/workTargetApi'

export interface LabelApi {
  list: () => Promise<{ data?: AssembleLabel[] | null }>
  /** Renames a label. If `id` is empty, creates a label and returns its id. */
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
