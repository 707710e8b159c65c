import type { Membership, Task } from './workTypes'

const inRoles = (userTypes: string) => (task: Pick<Task, 'members'>) =>
  task.members.filter(({ userType }) => userTypes.includes(userType)).map(({ identityId }) => identityId)

/** Identities: who carries a task out or approves it, and who only takes part. */
export const leadersOf = inRoles('25')
export const partiesOf = inRoles('346')

export const isMember = ({ members }: Task, identityId: string) =>
  members.some((member) => member.identityId === identityId)

export const membersAs = (userType: string, identityIds: string[] = []): Membership[] =>
  identityIds.map((identityId) => ({ identityId, userType }))

/** Nobody is listed twice in one role. */
export function addMembers(task: Task, members: Membership[]): void {
  for (const { identityId, userType } of members)
    if (!task.members.some((member) => member.identityId === identityId && member.userType === userType))
      task.members.push({ identityId, userType })
}
