import { VARovaru } from '@/common/bridge/VARovaru'
import type { NativePageRequest } from '@/common/types/pages'
import type { ShareParams } from '@/common/types/share'
import { ignoreSecondTap } from '@/common/ui/ignoreSecondTap'
import { whileLoading } from '@/common/ui/loading/loading'
import { toast } from '@/common/ui/toast'
import { assembleShareData } from '@/quorixMobile/foundation/api/businessApi'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { addFormShare, invitationShare, questionnaireShare, recordShare } from '../../core/shareParams'
import { MISCONFIGURED, type Action } from '../action'
import { ownMenuId, type MenuTarget } from '../recordTarget'

const signedInUser = () => useAppStore().userInfo ?? {}

function openShareSheet({ menuName }: MenuTarget, params: ShareParams) {
  const request: NativePageRequest = { type: '3', title: menuName, params }
  ignoreSecondTap()
  VARovaru.pushToNativePage(JSON.stringify(request))
}

export const shareRecord: Action = async ({ target, hasMovedOn }) => {
  const subject = { businessId: target.record.id, menuId: ownMenuId(target) }
  const { data } = await whileLoading(() => assembleShareData(target.route, subject), '加载中...')
  if (!hasMovedOn()) openShareSheet(target, recordShare(target, data))
}

export const shareAddForm: Action<MenuTarget> = ({ button, target }) =>
  openShareSheet(target, addFormShare(target, button))

export const invite: Action<MenuTarget> = ({ button, target }) =>
  openShareSheet(target, invitationShare(target, button, signedInUser()))

export const shareQuestionnaire: Action = ({ button, target }) => {
  const params = questionnaireShare(target, button, signedInUser())
  if (params) openShareSheet(target, params)
  else toast(MISCONFIGURED)
}
