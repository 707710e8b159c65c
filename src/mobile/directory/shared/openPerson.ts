import { jumpToWebPage } from '@/smallModules/nativeHelper'

interface PersonOfUnit {
  /** The identity. */
  id: string
  userId?: string
}

/** Opens the card of a member. It asks the member's own unit, which need not be the current one. */
export const openPerson = (
  { id, userId }: PersonOfUnit,
  unit: { enterpriseId: string; gateway: string },
): void =>
  jumpToWebPage('/userdetail', {
    identityId: id,
    ...(userId && { userId }),
    userType: '1',
    btmType: '1',
    gatewayBusinessUrl: unit.gateway,
    enterpriseId: unit.enterpriseId,
  })
