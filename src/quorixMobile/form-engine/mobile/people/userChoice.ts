import { inject, provide, type InjectionKey } from 'vue'
import type { useChosenUsers } from '../../shared/people/useChosenUsers'

/** What the people picker offers to the rows of its three lists. */
interface UserChoice extends ReturnType<typeof useChosenUsers> {
  hasRoles(): boolean
  changeRole(id: string): void
}

const treeMain: InjectionKey<UserChoice> = Symbol('treeMain')

export const provideUserChoice = (choice: UserChoice) => provide(treeMain, choice)

export const useUserChoice = () => inject(treeMain) as UserChoice
