import { readableRows, type Db } from './db'
import { postTypes, standardPostTypes } from './seeds/postTypes'
import type { Unit } from './types'

export const postTypesOf = (db: Db, enterpriseId: string) =>
  readableRows(db, db(postTypes)).filter((postType) => postType.enterpriseId === enterpriseId)

export const findPostType = (db: Db, postTypeId: string | undefined) =>
  readableRows(db, db(postTypes)).find((postType) => postType.postTypeId === postTypeId)

/** Adds the post types that every new unit has at the start. */
export const addStandardPostTypes = (db: Db, unit: Unit) =>
  void db(postTypes).push(...standardPostTypes(unit))
