import type { TaskRoles } from '../types/task'

export const CREATOR = '1'
export const FORWARDER = '6'

/** What people can be added to a task as, by their `userType`. The first is a newly picked person's. */
export const TASK_ROLES: { value: string; name: string; field: keyof TaskRoles }[] = [
  { value: '2', name: '执行人', field: 'executeIds' },
  { value: '3', name: '跟踪人', field: 'trackIds' },
  { value: '4', name: '报告人', field: 'reportIds' },
  { value: '5', name: '审批人', field: 'approverIds' },
  { value: FORWARDER, name: '转发人', field: 'forwardIds' },
]

interface WithRole {
  identityId: string
  roleType?: string
}

/** People by their role, each list in their own order. Somebody with any other role is in none. */
export const byRole = (people: WithRole[]) =>
  Object.fromEntries(
    TASK_ROLES.map(({ value, field }) => [
      field,
      people.filter(({ roleType }) => roleType === value).map(({ identityId }) => identityId),
    ]),
  ) as Record<keyof TaskRoles, string[]>
