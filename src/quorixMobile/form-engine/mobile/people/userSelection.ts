import { inject, provide, type InjectionKey } from 'vue'
import type { useChosenUsers } from '../../shared/people/useChosenUsers'

/** The selected people of the people picker. The contacts, the tree and the search share this object. */
interface UserSelection extends ReturnType<typeof useChosenUsers> {
  hasRoles(): boolean
  /** Opens the sheet in which the user selects a role for this person. */
  changeRole(id: string): void
}

const treeMain: InjectionKey<UserSelection> = Symbol('treeMain')

export const provideUserSelection = (choice: UserSelection): void => provide(treeMain, choice)

export const useUserSelection = (): UserSelection => inject(treeMain) as UserSelection
