import { lazyView } from '@/common/ui/lazy/lazyView'
import { $wqpop } from '@/quorixMobile/foundation/popup/popupService'
import { createRecordPicker } from '../../shared/recordLink/recordPicker'

const load = () => import('./BusinessSelect.vue')
const BusinessSelect = lazyView(load)

/** The phone's record picker, in a panel of its own. */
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
