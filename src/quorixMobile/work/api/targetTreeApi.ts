// Requests for the trees of target items. A record or a target can be divided into smaller items, which form
// such a tree.
import { address } from '@/common/http/address'
import { businessRequest } from '@/quorixMobile/foundation/http/clients'
import type { DecompositionNode, PathPoint } from '../types/tree'

const { get, load, change } = businessRequest

const ITEM = '/target/auth/item'

/** Returns the id of the record's root item. The server creates the item if there is none yet. */
export const ensureRootItemId = (record: { businessId?: string; businessName?: string; menuId?: string }) =>
  change<string>(`${ITEM}/master/sync`, record, { again: 'same' })

/** Loads the whole tree under a root item. */
export const getItemTree = (rootItemId: string, targetItemId = '') =>
  load<{ data?: DecompositionNode | null } | null>(`${ITEM}/query/getJsMind`, {
    rootItemId,
    hiddenRelationNode: true,
    targetItemId,
  })

export const getParentNodeList = (itemId: string) =>
  get<PathPoint[] | null>(ITEM + address`/getParentNodeList/${itemId}`)

export const createItem = (body: { itemNameHtml: string; parentItemId: string; rootItemId: string }) =>
  change<Partial<DecompositionNode> & { id: string }>(`${ITEM}/create`, body, { again: 'copies' })

/**
 * Called automatically after the user has added an item. Shows no error message, because the user would then
 * add the item once more.
 */
export const placeItem = (body: {
  /** The item for which the tree was opened. The spelling "targer" is the server's. */
  targerItemId?: string
  itemId: string
  rootItemId: string
  /** The side of the root on which the item is shown in the mind map: 1 is right, -1 is left. */
  position: 1 | -1
  itemSort: number
}) => change(`${ITEM}/position`, body, { again: 'same', failsInPlace: true })

// The two slashes are correct: this is the server's path.
export const renameItem = (body: { itemId: string; itemNameHtml: string }) =>
  change('/target//auth/item/modify', body, { again: 'same' })

/** Archives an item and all items below it. */
export const archiveItemTree = (itemId: string) =>
  change(ITEM + address`/placeOnFile/${itemId}`, undefined, { again: 'refused' })
