import { provide, watch } from 'vue'
import type { BusinessButton } from '@/quorixMobile/foundation/types/button'
import { detailKey } from './context'
import type { DetailProps } from './detailProps'
import { createRecordDetail, type RecordDetail } from './recordDetail'

const APPLY_FOR_APPROVAL: BusinessButton = { buttonId: '1017', forbiddenFlag: '0' }

/** Loads a record and offers its state to the parts of the detail. */
export function useRecordDetail(props: DetailProps): RecordDetail {
  const detail = createRecordDetail(props)
  provide(detailKey, detail)

  const hasButtons = () => detail.state.value === 'ready' && detail.kept.value.button
  if (props.applyStatus) watch(hasButtons, () => detail.press(APPLY_FOR_APPROVAL), { once: true })
  void detail.init()
  return detail
}
