// The decomposition of a record or an item into a tree of items.
import { address } from '@/common/http/address'
import { businessRequest } from '@/quorixMobile/foundation/http/clients'
import type { DecompositionNode, PathPoint } from '../types/tree'

const { get, post } = businessRequest

const ITEM = '/target/auth/item'

/** Answers the id of the record's root item, which is made if need be. */
export const syncItemMaster = (record: { businessId?: string; businessName?: string; menuId?: string }) =>
  post<string>(`${ITEM}/master/sync`, record)

/** The whole tree. */
export const getItemTree = (rootItemId: string, targetItemId = '') =>
  post<{ data?: DecompositionNode | null } | null>(`${ITEM}/query/getJsMind`, {
    rootItemId,
    hiddenRelationNode: true,
    targetItemId,
  })

export const getParentNodeList = (itemId: string) =>
  get<PathPoint[] | null>(ITEM + address`/getParentNodeList/${itemId}`)

export const createItem = (body: { itemNameHtml: string; parentItemId: string; rootItemId: string }) =>
  post<Partial<DecompositionNode> & { id: string }>(`${ITEM}/create`, body, { creates: true })

export const placeItem = (body: {
  /** The item at which the tree was opened. The misspelt name is the server's. */
  targerItemId?: string
  itemId: string
  rootItemId: string
  /** 1 on the right, -1 on the left. */
  position: 1 | -1
  itemSort: number
}) => post(`${ITEM}/position`, body)

// The server knows this path with two slashes.
export const renameItem = (body: { itemId: string; itemNameHtml: string }) =>
  post('/target//auth/item/modify', body)

/** With everything under it. */
export const archiveItem = (itemId: string) => post(ITEM + address`/placeOnFile/${itemId}`)
