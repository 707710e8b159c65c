import type { ContactTreeNode } from '@/common/org/nonStaffApi'
import { ORGAN } from '@/common/types/people'

/** One level of organisation records, as an administrator has set it up. */
export interface OrganLevelConfig {
  menuId: string
  menuName: string
  /** People are added here, although there are further levels. */
  addFlag?: boolean
  /** The next level. */
  children?: OrganLevelConfig
}

/** How a menu shows an archive: organisation records level by level, and people below the last. */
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

/** An organisation record, or one of the people and organisations that the directory has below it. */
export type ArchiveNode = Pick<
  ContactTreeNode,
  'id' | 'type' | 'name' | 'photo' | 'postName' | 'identityType' | 'businessId'
> & {
  /** Only a record has one. */
  menuId?: string
}

export const recordNode = ({ id, keywordValue, menuId }: OrganRecordRow): ArchiveNode => ({
  id,
  type: ORGAN,
  name: keywordValue,
  menuId,
})

/** A record and an organisation of the directory may have the same id. */
export const keyOf = ({ menuId, id }: ArchiveNode) => (menuId ? `${menuId}/${id}` : id)

function levelOf(level: OrganLevelConfig | undefined, menuId: string): OrganLevelConfig | undefined {
  return !level || level.menuId === menuId ? level : levelOf(level.children, menuId)
}

/** The level of the records below a node, or at the top; nothing where people stand. */
export function levelBelow({ organConfig }: ModelPageConfig, node?: ArchiveNode) {
  if (!node) return organConfig.treeConfig
  const level = node.menuId ? levelOf(organConfig.treeConfig, node.menuId) : undefined
  return level?.addFlag ? undefined : level?.children
}
