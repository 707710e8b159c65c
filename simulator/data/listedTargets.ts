// What is stored of the target list and of the trees, beside the targets themselves.

/** By identity, the targets that a user has removed from the list. */
export const hiddenTargets = () => new Map<string, Set<string>>()

/** Where a new node was put, by its item's id. */
export const nodePlaces: Record<string, { position: number; itemSort: number } | undefined> = {}
