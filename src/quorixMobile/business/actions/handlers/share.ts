import { whileLoading } from '@/common/ui/loading/loading'
import { toast } from '@/common/ui/toast'
import { assembleShareData } from '@/quorixMobile/foundation/api/businessApi'
import { openShareSheet } from '@/quorixMobile/foundation/share/shareSheet'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import {
  addFormShare,
  invitationShare,
  questionnaireShare,
  recordShare,
} from '@/quorixMobile/foundation/share/shareParams'
import { MISCONFIGURED, type Action } from '@/quorixMobile/foundation/actions/action'
import { ownMenuId, type MenuTarget } from '@/quorixMobile/foundation/actions/recordTarget'

const signedInUser = () => useAppStore().userInfo ?? {}

export const shareRecord: Action = async ({ target, hasMovedOn }) => {
  const subject = { businessId: target.record.id, menuId: ownMenuId(target) }
  const { data } = await whileLoading(() => assembleShareData(target.route, subject), '加载中...')
  if (!hasMovedOn()) openShareSheet(target.menuName, recordShare(target, data))
}

export const shareAddForm: Action<MenuTarget> = ({ button, target }) =>
  openShareSheet(target.menuName, addFormShare(target, button))

export const invite: Action<MenuTarget> = ({ button, target }) =>
  openShareSheet(target.menuName, invitationShare(target, button, signedInUser()))

export const shareQuestionnaire: Action = ({ button, target }) => {
  const params = questionnaireShare(target, button, signedInUser())
  if (params) openShareSheet(target.menuName, params)
  else toast(MISCONFIGURED)
}
