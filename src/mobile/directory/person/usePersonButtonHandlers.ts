import { useRoute } from 'vue-router'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { confirmDialog } from '@/common/ui/dialog'
import { toastSuccess } from '@/common/ui/toast'
import { isExplained } from '@/smallModules/clients'
import { callNativeCustomKey } from '@/smallModules/nativeHelper'
import { useSending } from '@/smallModules/responses'
import {
  addFavoriteContact,
  createFriendApply,
  deleteFavoriteIdentity,
  disbandFriend,
} from '../../api/userIdentityApi'
import type { PersonSteps } from './personActions'
import { nameOf } from './personKinds'
import type { Acquaintance } from './usePersonAndRelation'

/**
 * Returns the functions behind the buttons of a person's card. `onChanged` is called when the card must be
 * loaded again.
 */
export function usePersonButtonHandlers(
  onChanged: () => unknown,
): (acquaintance: Acquaintance) => PersonSteps {
  const { query } = useRoute()
  const { sendOnce } = useSending()

  /**
   * Sends a change, unless the same one is still being sent. `successText` also identifies the change, so each
   * change needs its own text.
   */
  const change = (request: () => Promise<ResponseEnvelope>, successText: string, then?: () => unknown) =>
    sendOnce(successText)(
      request,
      () => {
        toastSuccess(successText)
        return then?.()
      },
      // Loads the card again if the server has refused the request. Perhaps the change was already made earlier,
      // and the card does not show it yet.
      (failure) => isExplained(failure) && then?.(),
    )

  const ask = (message: string) => confirmDialog({ title: '提示', message })

  return ({ person, identityId, userId }: Acquaintance): PersonSteps => ({
    async befriend() {
      // The card is not loaded again, because nothing changes until the other person accepts.
      if (await ask(`您是否确定添加 ${nameOf(person)} 为好友？`))
        await change(() => createFriendApply({ friendUserId: userId }), '添加人员信息发送成功')
    },
    async unfriend() {
      if (await ask(`您是否确定解除 ${nameOf(person)} 好友？`))
        await change(() => disbandFriend(userId), '解除好友成功', onChanged)
    },
    addFrequent: () => change(() => addFavoriteContact(identityId), '添加常用联系人成功', onChanged),
    removeFrequent: () => change(() => deleteFavoriteIdentity(identityId), '取消常用联系人成功', onChanged),
    chat() {
      callNativeCustomKey('singleChat', { ...query, ...person })
    },
  })
}
