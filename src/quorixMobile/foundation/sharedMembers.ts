import { VARovaru } from '@/common/bridge/VARovaru'
import { removeHTMLTag } from '@/common/text/removeHTMLTag'
import { moment } from '@/common/time/moment'
import { $wqpop } from './popup/popupService'
import { $openRelation } from './relations/openRelation'
import { $excuteField, $excuteImg } from './text/recordTitle'

/** What designers' scripts and templates find on `this`. Our own code imports these by name. */
export const sharedMembers = {
  moment,
  VARovaru,
  $wqpop,
  $openRelation,
  removeHTMLTag,
  $excuteField,
  $excuteImg,
}
