import { lazyView } from '@/common/ui/lazy/lazyView'
import { $wqpop } from '@/quorixMobile/foundation/popup/popupService'
import { createRecordPicker } from '../../shared/recordLink/recordPicker'

const load = () => import('./BusinessSelect.vue')
const BusinessSelect = lazyView(load)

/**
 * Let the user select existing records on the phone, on a full-screen page. `pickRecord` selects one record
 * for a field. `pickRecords` selects several records for a table.
 */
export const { pickRecord, pickRecords } = createRecordPicker({
  load,
  show(settings, onOk, onClosed) {
    const id = $wqpop.getId()
    const close = () => $wqpop.close(id)
    function beforeClose(finish: () => void) {
      onClosed()
      finish()
    }
    $wqpop.show(
      { component: BusinessSelect, props: { ...settings, onOk, onBack: close }, beforeClose },
      { id },
    )
    return close
  },
})
