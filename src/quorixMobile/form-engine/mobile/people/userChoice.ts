import { inject, provide, type InjectionKey } from 'vue'
import type { useChosenUsers } from '../../shared/people/useChosenUsers'

/** The selection of the people picker, for the rows of its contacts, its tree and its search. */
interface UserChoice extends ReturnType<typeof useChosenUsers> {
  hasRoles(): boolean
  /** Opens the sheet in which the user selects a role for this person. */
  changeRole(id: string): void
}

const treeMain: InjectionKey<UserChoice> = Symbol('treeMain')

export const provideUserChoice = (choice: UserChoice) => provide(treeMain, choice)

export const useUserChoice = () => inject(treeMain) as UserChoice
