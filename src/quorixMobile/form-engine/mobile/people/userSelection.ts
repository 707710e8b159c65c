import { inject, provide, type InjectionKey } from 'vue'
import type { useChosenUsers } from '../../shared/people/useChosenUsers'

/** The selection of the people picker, for the rows of its contacts, its tree and its search. */
interface UserSelection extends ReturnType<typeof useChosenUsers> {
  hasRoles(): boolean
  /** Opens the sheet in which the user selects a role for this person. */
  changeRole(id: string): void
}

const treeMain: InjectionKey<UserSelection> = Symbol('treeMain')

export const provideUserSelection = (choice: UserSelection) => provide(treeMain, choice)

export const useUserSelection = () => inject(treeMain) as UserSelection
