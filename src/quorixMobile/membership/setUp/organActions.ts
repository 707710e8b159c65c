export type OrganAction = 'edit' | 'addOrgan' | 'addMember' | 'record' | 'delete'

const actions: { name: string; action: OrganAction; color?: string }[] = [
  { name: '编辑属性', action: 'edit' },
  { name: '添加下级机构', action: 'addOrgan' },
  { name: '添加成员', action: 'addMember' },
  { name: '机构详细信息', action: 'record' },
  { name: '删除', action: 'delete', color: 'var(--danger-color)' },
]

/**
 * Returns the actions for an organisation. For the unit itself, there are only the actions that add an
 * organisation or a member. The unit's own data is edited on another page.
 */
export const organActions = (isUnit: boolean): { name: string; action: OrganAction; color?: string }[] =>
  isUnit ? actions.filter(({ action }) => action.startsWith('add')) : actions
