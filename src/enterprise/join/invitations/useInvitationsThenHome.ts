import { computed, ref, shallowRef } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { sendOrConfirmDone } from '@/common/http/sendOrConfirmDone'
import { trustGateways } from '@/common/http/trustedGateways'
import { askAndTrustPageParams } from '@/common/session/pageParams'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { whileLoading } from '@/common/ui/loading/loading'
import { queryRegistryCompanyById } from '@/smallModules/api/unitRegistryApi'
import { nativeUserHelper } from '@/smallModules/nativeHelper'
import { dataOf } from '@/smallModules/read/useReading'
import { useSending } from '@/smallModules/responses'
import { useModuleStore } from '@/smallModules/store'
import { acceptInvite, confirmInvite, refuseInvite } from '../../api/invitationApi'
import { bindUnitAndAddCard } from '../../bindUnitAndAddCard'
import { asksForConsent, asksForAcknowledgement, type Invitation } from './invitation'

/**
 * Shows the invitations from the shell one after the other. After the last one, the shell opens the app's
 * home screen.
 */
export function useInvitationsThenHome() {
  const invitations = shallowRef<Invitation[]>([])
  const position = ref(0)
  const current = computed(() => invitations.value[position.value])
  const counter = computed(() =>
    invitations.value.length > 1 ? `${position.value + 1}/${invitations.value.length}` : '',
  )
  const { busy, send } = useSending()

  const hasFailed = ref(false)
  /**
   * True if the user can skip the invitation: its type is unknown, or the last request for it has failed. An
   * invitation that cannot be answered must not keep the user out of the app.
   */
  const canBePassed = computed(
    () =>
      current.value &&
      (hasFailed.value || !(asksForConsent(current.value) || asksForAcknowledgement(current.value))),
  )

  /** The requests that add cards to the address book. They run while the user answers other invitations. */
  const cards: Promise<void>[] = []

  /**
   * Shows the invitation at this position. If there are no more invitations, the shell opens the home screen.
   * `current` is then undefined, so that the user cannot answer the last invitation a second time.
   */
  async function show(next: number) {
    position.value = next
    hasFailed.value = false
    if (current.value) return
    if (cards.length) await whileLoading(() => Promise.all(cards)).catch(logUnlessShown)
    await nativeUserHelper.loginIntoRootEnter()
  }
  const pass = () => void show(position.value + 1)

  void askAndTrustPageParams<{ inviteList: Invitation[] }>().then((params) => {
    const list = params?.inviteList
    invitations.value = Array.isArray(list) ? list : []
    void show(0)
  })

  /**
   * Returns the gateway of the unit that has sent the invitation, if the user has no unit yet. Otherwise
   * returns undefined, because the user's answer then goes to the gateway of the user's own unit.
   */
  async function gatewayForNewUser({ inviteeEnterpriseId }: Invitation): Promise<string | undefined> {
    if (useModuleStore().userInfo?.businessGatewayUrl) return undefined
    const gateway = dataOf(await queryRegistryCompanyById(inviteeEnterpriseId))?.domainGatewayUrl
    trustGateways(gateway)
    return gateway
  }

  /** Adds the unit to the user's address book. If that fails, the user can continue anyway. */
  async function keepCard(
    { inviteeEnterpriseId, inviteeEnterpriseName }: Invitation,
    showId: string,
    gateway?: string,
  ) {
    const unit = { enterpriseId: inviteeEnterpriseId, enterpriseName: inviteeEnterpriseName }
    const { userInfo } = useModuleStore()
    const card = { ...unit, pictureId: '', showId }
    await bindUnitAndAddCard(userInfo?.userId ?? '', card, gateway).catch(logUnlessShown)
  }

  async function answer(
    kind: 'accept' | 'confirm' | 'refuse',
    invitation: Invitation,
    request: (gateway?: string) => Promise<ResponseEnvelope>,
    showId?: string,
  ) {
    let gateway: string | undefined
    await send(
      async () => {
        gateway = await gatewayForNewUser(invitation)
        return sendOrConfirmDone(`${kind} ${invitation.inviteId}`, () => request(gateway))
      },
      () => {
        if (showId) cards.push(keepCard(invitation, showId, gateway))
        pass()
      },
    )
    // After a success, `current` is no longer this invitation.
    hasFailed.value = current.value === invitation
  }

  // The last argument of `answer` is the `showId` of the unit's new entry in the address book. `accept` uses
  // the unit's name, but `confirm` uses the unit's id.
  const accept = (invitation: Invitation) =>
    answer(
      'accept',
      invitation,
      (gateway) => acceptInvite({ inviteId: invitation.inviteId }, gateway),
      invitation.inviteeEnterpriseName,
    )
  const confirm = (invitation: Invitation) =>
    answer(
      'confirm',
      invitation,
      (gateway) => confirmInvite(invitation.inviteId, gateway),
      invitation.inviteeEnterpriseId,
    )
  const refuse = (invitation: Invitation, refuseReason: string) =>
    answer('refuse', invitation, (gateway) =>
      refuseInvite({ inviteId: invitation.inviteId, refuseReason }, gateway),
    )

  return { current, counter, busy, canBePassed, accept, confirm, refuse, pass }
}
