import type { ShareParams } from '@/common/types/share'
import { openNativePage } from '@/smallModules/nativeHelper'

type InvitedOrgan = Omit<Extract<ShareParams, { shareType: '3' }>, 'shareType'>

/** Opens the shell's share sheet with an invitation to a unit, or to one organisation of it. */
export const inviteTo = (organ: InvitedOrgan) =>
  openNativePage({ type: '3', params: { ...organ, shareType: '3' } })
