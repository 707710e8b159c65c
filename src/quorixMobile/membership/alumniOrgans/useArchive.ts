import { shallowRef } from 'vue'
import type { DirectoryQuery } from '@/common/org/nonStaffApi'
import { ORGAN } from '@/common/types/people'
import type { TreeRow } from '@/common/use/treeRows'
import { useLazyTree } from '@/common/use/useLazyTree'
import { ANY_ROUTE, type ChildRecordRow } from '@/quorixMobile/foundation/types/record'
import { nonStaffApi } from '../api/nonStaffApi'
import {
  keyOf,
  levelBelow,
  recordNode,
  type ArchiveNode,
  type ModelPageConfig,
  type OrganLevelConfig,
  type OrganRecordRow,
} from './archiveLevels'

/** Loads the alumni archive of a menu as a tree. The menu's page configuration says which levels it has. */
export function useArchive(menuId: string, directory: DirectoryQuery) {
  const config = shallowRef<ModelPageConfig>()

  async function readConfig() {
    const { data } = await nonStaffApi.queryModelPageConfig<ModelPageConfig>(menuId)
    if (!data) throw new Error('The menu has no page configuration.')
    return (config.value = data)
  }

  async function records({ organConfig }: ModelPageConfig, level: OrganLevelConfig, parentId: string) {
    const { modelId, treeQueryCommand: command } = organConfig
    const query = { modelId, command, menuId: level.menuId, parentId }
    const { data } = await nonStaffApi.customModelMultiQueryList<OrganRecordRow>(ANY_ROUTE, query)
    return data?.map(recordNode)
  }

  const tree = useLazyTree<ArchiveNode>({
    keyOf,
    isBranch: ({ type }) => type === ORGAN,
    async loadRoots() {
      const current = config.value ?? (await readConfig())
      return records(current, current.organConfig.treeConfig, '')
    },
    async loadChildren(node) {
      const level = config.value && levelBelow(config.value, node)
      if (config.value && level) return records(config.value, level, node.id)
      return (await nonStaffApi.getOrganAndUserTree('', { ...directory, organId: node.id })).data
    },
  })

  /**
   * Opens or closes an organisation. Its people may have been changed elsewhere, so they are reloaded at
   * every opening.
   */
  function toggle({ node, isOpen, state }: TreeRow<ArchiveNode>) {
    tree.toggle(node)
    const holdsPeople = config.value && !levelBelow(config.value, node)
    if (!isOpen && state === 'loaded' && holdsPeople) void tree.reload(node)
  }

  /**
   * Loads the child records that link a new person to this organisation record. They are added to the form of
   * the new person.
   */
  async function loadLinksTo({ businessId, menuId: businessMenuId }: ArchiveNode) {
    const { modelId = '', organQueryCommand: command = '' } = config.value ?? {}
    const query = { modelId, command, businessId, businessMenuId }
    return (await nonStaffApi.customModelMultiQueryList<ChildRecordRow>(ANY_ROUTE, query)).data ?? []
  }

  const parentOf = ({ ancestors }: TreeRow<ArchiveNode>) => ancestors[ancestors.length - 1]

  /** Reloads the level that contains this row. */
  const reloadAround = (row: TreeRow<ArchiveNode>) => tree.reload(parentOf(row))

  function rename(row: TreeRow<ArchiveNode>, name: string) {
    const parent = parentOf(row)
    const renamed = (node: ArchiveNode) => (node.id === row.node.id ? { ...node, name } : node)
    if (parent) tree.change(keyOf(parent), (nodes) => nodes.map(renamed))
  }

  return { config, tree, toggle, reloadAround, rename, loadLinksTo }
}

export type Archive = ReturnType<typeof useArchive>
