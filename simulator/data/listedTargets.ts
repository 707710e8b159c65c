// What users have changed in the target list and in target trees. The targets themselves are in
// `simulator/world/`.

/** The targets that a user has removed from the list, by identity id. */
export const hiddenTargetIdsByIdentity = (): Map<string, Set<string>> => new Map<string, Set<string>>()

/**
 * The side of a target tree on which users have placed a new node, and its place in the order. The key is the
 * id of the node's target.
 */
export const nodePositions: Record<string, { position: number; itemSort: number } | undefined> = {}
