import type { ShareParams } from '@/common/types/share'
import { openNativePage } from '@/smallModules/nativeHelper'

type InvitedOrgan = Omit<Extract<ShareParams, { shareType: '3' }>, 'shareType'>

/** Opens the share sheet of the native app, with an invitation to a unit or to one of its organisations. */
export const openInviteSheet = (organ: InvitedOrgan): void =>
  openNativePage({ type: '3', params: { ...organ, shareType: '3' } })
