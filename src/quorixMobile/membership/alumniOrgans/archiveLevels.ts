import type { ContactTreeNode } from '@/common/org/nonStaffApi'
import { ORGAN } from '@/common/types/people'

/** One level of organisation records, such as "class". An administrator configures the levels. */
export interface OrganLevelConfig {
  menuId: string
  menuName: string
  /** If true, users add people below the records of this level. `children` is then ignored. */
  addFlag?: boolean
  /** The next level. */
  children?: OrganLevelConfig
}

/**
 * Says how an administrator has configured the alumni archive of a menu: the levels of organisation records,
 * and the people below the last level.
 */
export interface ModelPageConfig {
  modelId: string
  organQueryCommand: string
  userMenu: { menuId: string; menuName: string }
  organConfig: { modelId: string; treeQueryCommand: string; treeConfig: OrganLevelConfig }
}

export interface OrganRecordRow {
  id: string
  keywordValue: string
  menuId: string
}

/**
 * A node of the archive's tree. The upper levels are organisation records. Below them are people and
 * organisations from the unit's directory of members.
 */
export type ArchiveNode = Pick<
  ContactTreeNode,
  'id' | 'type' | 'name' | 'photo' | 'postName' | 'identityType' | 'businessId'
> & {
  /** The menu of the record `businessId`. Set only if the node is an organisation record. */
  menuId?: string
}

export const recordNode = ({ id, keywordValue, menuId }: OrganRecordRow): ArchiveNode => ({
  id,
  businessId: id,
  type: ORGAN,
  name: keywordValue,
  menuId,
})

/**
 * Returns a unique key of a node. For an organisation record, the key also contains the menu. The id alone is
 * not unique, because an organisation from the directory of members may have the same id.
 */
export const keyOf = ({ menuId, id }: ArchiveNode): string => (menuId ? `${menuId}/${id}` : id)

function levelOf(level: OrganLevelConfig | undefined, menuId: string): OrganLevelConfig | undefined {
  return !level || level.menuId === menuId ? level : levelOf(level.children, menuId)
}

/**
 * Returns the level of the organisation records below `node`, or the top level if no node is given. Returns
 * undefined if people are below the node.
 */
export function levelBelow(
  { organConfig }: ModelPageConfig,
  node?: ArchiveNode,
): OrganLevelConfig | undefined {
  if (!node) return organConfig.treeConfig
  const level = node.menuId ? levelOf(organConfig.treeConfig, node.menuId) : undefined
  return level?.addFlag ? undefined : level?.children
}
