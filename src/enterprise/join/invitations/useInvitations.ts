import { computed, ref, shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { askPageParams } from '@/common/session/pageParams'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { useSending, wasAccepted } from '@/shell/answers'
import { nativeUserHelper } from '@/shell/nativeHelper'
import { useShellStore } from '@/shell/store'
import { acceptInvite, confirmInvite, refuseInvite } from '../../api/invitationApi'
import { keepUnitCard } from '../../keepUnitCard'
import type { Invitation } from './invitation'

/** Goes through the invitations that the shell gave the page, one after the other, and then enters the app. */
export function useInvitations() {
  const invitations = shallowRef<Invitation[]>([])
  const position = ref(0)
  const current = computed(() => invitations.value[position.value])
  const counter = computed(() =>
    invitations.value.length > 1 ? `${position.value + 1}/${invitations.value.length}` : '',
  )
  const { busy, send } = useSending()

  /** Past the last there is no current one: while the shell enters the app, nothing can be answered twice. */
  function show(next: number) {
    position.value = next
    if (!current.value) void nativeUserHelper.loginIntoRootEnter()
  }

  void askPageParams<{ inviteList: Invitation[] }>().then((params) => {
    const list = params?.inviteList
    invitations.value = Array.isArray(list) ? list : []
    show(0)
  })

  /** The unit has taken the user in. Its card in their address book is an extra, without which they still go on. */
  async function keepCard({ inviteeEnterpriseId, inviteeEnterpriseName }: Invitation, showId: string) {
    const unit = { enterpriseId: inviteeEnterpriseId, enterpriseName: inviteeEnterpriseName }
    const { userInfo } = useShellStore()
    await keepUnitCard(userInfo?.userId ?? '', { ...unit, pictureId: '', showId }).catch(alreadyShown)
  }

  async function answer(request: () => Promise<ResponseEnvelope>, afterwards?: () => Promise<void>) {
    await send(
      async () => {
        const envelope = await request()
        if (envelope.status === 200) await afterwards?.()
        return envelope
      },
      (envelope) => wasAccepted(envelope) && show(position.value + 1),
    )
  }

  // The two kinds name the unit differently in `showId`.
  const accept = (invitation: Invitation) =>
    answer(
      () => acceptInvite({ inviteId: invitation.inviteId }),
      () => keepCard(invitation, invitation.inviteeEnterpriseName),
    )
  const confirm = (invitation: Invitation) =>
    answer(
      () => confirmInvite(invitation.inviteId),
      () => keepCard(invitation, invitation.inviteeEnterpriseId),
    )
  const refuse = ({ inviteId }: Invitation, refuseReason: string) =>
    answer(() => refuseInvite({ inviteId, refuseReason }))

  return { current, counter, busy, accept, confirm, refuse }
}
