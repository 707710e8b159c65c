import { VARovaru } from '@/common/bridge/VARovaru'
import { isRequestFailure } from '@/common/http/failure'
import { nullWhereUnset } from '@/common/json'
import { whileLoading } from '@/common/ui/loading/loading'
import { toastFailure } from '@/common/ui/toast'
import { customModelSingleQuery } from '../foundation/api/businessApi'

/** What a unit's model says to those who are invited. The shell takes it whole. */
export interface Invitation {
  config?: { inviteTitle?: string; inviteDesc?: string; invitePhoto?: string }
  [key: string]: unknown
}

interface InvitationQuery {
  enterpriseId?: string
  modelId?: string
  menuId?: string
  command?: string
  /** The organisation that people are invited into. */
  organId?: string
  inviteUserName?: string
}

const INVITATION = '1002'

/** Fails when there is none: an empty invitation must not reach anybody. */
export async function loadInvitation(query: InvitationQuery): Promise<Invitation> {
  const { data } = await customModelSingleQuery<Invitation | null>({ command: INVITATION, ...query })
  if (!data) throw new Error('The model has no invitation.')
  return data
}

/** Opens the shell's share sheet. */
export function shareInvitation(invitation: Invitation): void {
  VARovaru.performNativeMethodWithCustomKey('nativeShare', nullWhereUnset(invitation))
}

/**
 * Asks behind the loading layer for an invitation, and shares it with `extra`. After a failure nothing is shared, and the
 * user is told.
 */
export async function invite(
  query: InvitationQuery | (() => Promise<InvitationQuery>),
  extra: object = {},
): Promise<void> {
  const load = async () => loadInvitation(typeof query === 'function' ? await query() : query)
  try {
    shareInvitation({ ...(await whileLoading(load)), ...extra })
  } catch (error) {
    // Of a failed request the client has already shown the reason.
    if (isRequestFailure(error)) return
    console.error(error)
    toastFailure('邀请失败，请稍后重试')
  }
}
