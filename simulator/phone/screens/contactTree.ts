import type { OrganizationPickRequest, PickedContact } from '@/common/types/native'
import type { Directory } from '../shell/controls'

export interface ContactGroup {
  title: string
  contacts: PickedContact[]
}

/** What the picker offers of one unit: its organisations, or its people by organisation. */
export function contactGroups(
  directory: Directory,
  enterpriseId: string | undefined,
  request: OrganizationPickRequest,
): ContactGroup[] {
  const organs = directory.organs.filter((organ) => organ.enterpriseId === enterpriseId)
  if (request.type === '1') {
    return [
      { title: '机构', contacts: organs.map(({ organId, organName }) => ({ id: organId, name: organName })) },
    ]
  }
  return organs.map(({ organId, organName }) => ({
    title: organName,
    contacts: directory.people
      .filter((person) => person.organId === organId)
      .map(({ identityId, realName, userId, mobile }) => ({
        id: identityId,
        name: realName,
        userId,
        mobile,
        photo: '',
      })),
  }))
}
