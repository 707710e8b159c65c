import type { Question } from '@/shell/questions/questions'
import { knownRows, type Db } from './db'
import { postTypes, standardPostTypes } from './seeds/postTypes'
import type { Unit } from './types'

/** What members can be in a unit: 身份. */
export interface PostType {
  postTypeId: string
  postTypeName: string
  enterpriseId: string
  /** Who joins may choose it. */
  isOpen: boolean
  questions: Question[]
}

export const postTypesOf = (db: Db, enterpriseId: string) =>
  knownRows(db, db(postTypes)).filter((postType) => postType.enterpriseId === enterpriseId)

export const findPostType = (db: Db, postTypeId: string | undefined) =>
  knownRows(db, db(postTypes)).find((postType) => postType.postTypeId === postTypeId)

/** What a unit that has just been created starts with. */
export const addStandardPostTypes = (db: Db, unit: Unit) =>
  void db(postTypes).push(...standardPostTypes(unit))
