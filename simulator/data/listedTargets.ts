// What each user has made of the target list: under which labels targets stand, and which are hidden.
import { FULL_TARGET } from '../world/seeds/goals'

export const hiddenTargets = () => new Map<string, Set<string>>()

/** By label id. */
export const labelledTargets: Record<string, string[]> = {
  'target-label-1': [FULL_TARGET, 'goal-5', 'goal-7', 'goal-9'],
  'target-label-2': ['goal-10', 'goal-14'],
}

/** Where a new node was put, by its item's id. */
export const nodePlaces: Record<string, { position: number; itemSort: number } | undefined> = {}
