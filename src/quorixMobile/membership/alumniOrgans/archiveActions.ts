// What the buttons in the sheet 机构管理 of the alumni archive do.
import type { DirectoryQuery } from '@/common/org/nonStaffApi'
import { confirmDialog } from '@/common/ui/dialog'
import { whileLoading, whileSending } from '@/common/ui/loading/loading'
import { toastSuccess } from '@/common/ui/toast'
import type { TreeRow } from '@/common/use/treeRows'
import { deleteBusinessBatch } from '@/quorixMobile/foundation/api/businessApi'
import { reloadWhenIndexed } from '@/quorixMobile/foundation/records/reloadWhenIndexed'
import { useChildForm } from '@/quorixMobile/foundation/records/useChildForm'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import { nonStaffApi } from '../api/nonStaffApi'
import { invite } from '../shareInvitation'
import { addPersonRecord, openRecord } from './archiveForms'
import { levelBelow, type ArchiveNode } from './archiveLevels'
import type { Archive } from './useArchive'

export type ArchiveAction = 'add' | 'invite' | 'edit' | 'delete'

/** The organisation record for which the user has opened the sheet. Undefined for the unit itself. */
type ManagedRow = TreeRow<ArchiveNode> | undefined

export function createArchiveActions(
  { config, tree, reloadAround, loadLinksTo }: Archive,
  directory: DirectoryQuery,
): Record<ArchiveAction, (row: ManagedRow) => Promise<void> | void> {
  /** Adds an organisation record, or a person if the last level is reached. */
  async function add(row: ManagedRow) {
    if (!config.value) return
    const parent = row?.node
    const reload = () => tree.reload(parent)
    const level = levelBelow(config.value, parent)
    if (level) return useChildForm({ parentBusinessId: parent?.businessId }, reload)(level.menuId)
    // `parent` is always set here, because the unit itself has a level below it.
    if (!parent) return
    const links = await whileLoading(() => loadLinksTo(parent))
    addPersonRecord(config.value.userMenu.menuId, links, reloadWhenIndexed(reload))
  }

  const inviteAlumni = (row: ManagedRow) =>
    invite(async () => {
      const { data } = await nonStaffApi.queryContactSearchConfig(directory)
      return { enterpriseId: directory.enterpriseId, modelId: data?.inviteModelId, organId: row?.node.id }
    })

  function edit(row: ManagedRow) {
    if (!row) return
    const { businessId, menuId } = row.node
    const onSaved = reloadWhenIndexed(() => reloadAround(row))
    openRecord({ businessId, menuId, opensForm: true, onSaved })
  }

  async function remove(row: ManagedRow) {
    if (!row?.node.businessId) return
    const { businessId, name } = row.node
    // The archive no longer shows what is below a deleted record.
    const message = `${name}下如有机构和人员，会一起从档案中消失。确定要删除${name}吗？`
    if (!(await confirmDialog({ title: '提示', message }))) return
    await whileSending(() => deleteBusinessBatch(ANY_ROUTE, { businessIds: [businessId] }))
    toastSuccess('删除成功')
    reloadWhenIndexed(() => reloadAround(row))()
  }

  return { add, invite: inviteAlumni, edit, delete: remove }
}
