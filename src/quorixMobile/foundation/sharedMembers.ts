import { getCurrentInstance } from 'vue'
import { VARovaru } from '@/common/bridge/VARovaru'
import { removeHTMLTag } from '@/common/text/removeHTMLTag'
import { moment } from '@/common/time/moment'
import { $erd } from './layout/sizeWatcher'
import { untypedPopups } from './popup/popupService'
import { $openRelation } from './relations/openRelation'
import { $excuteField, $excuteImg } from './text/recordTitle'

const sharedMembers = {
  moment,
  VARovaru,
  $erd,
  $wqpop: untypedPopups,
  $openRelation,
  removeHTMLTag,
  $excuteField,
  $excuteImg,
}

/**
 * What designers' scripts and templates find on `this`; our own code imports these by name. Whoever runs designers'
 * code calls this, and from then on every component has them. Other pages start without the date library and kit.
 */
export function useSharedMembers() {
  const everyComponent = getCurrentInstance()?.appContext.config.globalProperties
  if (everyComponent) Object.assign(everyComponent, sharedMembers)
  return sharedMembers
}
