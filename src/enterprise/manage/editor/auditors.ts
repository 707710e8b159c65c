import type { PickedContact } from '@/common/types/native'
import type { Auditor } from '@/common/types/organs'

export const auditorOf = ({ id, name, userId, photo }: PickedContact): Auditor => ({
  userName: name,
  userType: 'usual',
  identityId: id,
  identityName: name,
  userId,
  userPhoto: photo,
})

export const auditorNames = (auditors: Auditor[] | null | undefined): string =>
  (auditors ?? []).map(({ userName, identityName }) => userName || identityName).join('，')
