import { jumpToWebPage } from '@/smallModules/nativeHelper'

interface PersonOfUnit {
  /** The id of the person's identity. */
  id: string
  userId?: string
}

/**
 * Opens the page of a member. Pass the member's own unit, which may be another one than the user's current
 * unit.
 */
export const openPerson = (
  { id, userId }: PersonOfUnit,
  unit: { enterpriseId?: string; gateway?: string },
  onReturn?: () => void,
): void =>
  jumpToWebPage(
    '/userdetail',
    {
      identityId: id,
      ...(userId && { userId }),
      userType: '1',
      btmType: '1',
      gatewayBusinessUrl: unit.gateway,
      enterpriseId: unit.enterpriseId,
    },
    onReturn,
  )
