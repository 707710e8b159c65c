// What users have changed in the target list and in target trees. The targets themselves are in
// `simulator/world/`.

/** The targets that a user has removed from the list, by identity id. */
export const hiddenTargetIdsByIdentity = (): Map<string, Set<string>> => new Map<string, Set<string>>()

/** Where users have placed new nodes in a target tree. The key is the id of the node's target. */
export const nodePositions: Record<string, { position: number; itemSort: number } | undefined> = {}
