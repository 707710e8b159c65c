import type { ChosenUser, RoleEntry } from '@/common/types/people'
import { useSelection } from '@/common/use/useSelection'
import { toChosenUser } from './entries'
import type { UserPickerProps } from './pickerProps'

const roleFields = (role: RoleEntry | undefined) => role && { roleType: role.value, roleName: role.name }

/**
 * The people who are selected in a people picker. All lists of the picker (contacts, tree, search) share this
 * selection. People are compared by their identity id.
 */
export function useChosenUsers(props: UserPickerProps) {
  const multiple = () => props.selectType === 'checkbox'
  const { selected, has, add, remove, clear } = useSelection<ChosenUser>({
    keyOf: ({ id }) => id,
    multiple,
    initial: props.selectedList?.map(toChosenUser),
  })

  function check({ id, name, userId, photo }: ChosenUser) {
    const person = { id, name, userId, photo, ...roleFields(props.userRoleList?.[0]) }
    if (!has(person)) add(person)
    else if (multiple()) remove(person)
    else clear()
  }

  function setRole(id: string, role: RoleEntry) {
    selected.value = selected.value.map((user) => (user.id === id ? { ...user, ...roleFields(role) } : user))
  }

  const hasRoles = () => Boolean(props.userRoleList?.length)
  const roleNameOf = (id: string) => selected.value.find((user) => user.id === id)?.roleName

  return { selected, has, check, remove, clear, hasRoles, setRole, roleNameOf }
}

export type ChosenUsers = ReturnType<typeof useChosenUsers>
