import { readAndTrustRequiredDefinition } from '@/quorixMobile/form-engine/host/useRestartableForm'
import { getEchoColumnByMenu } from '@/quorixMobile/foundation/api/businessApi'
import { getFormJsonDataByMenuId } from '@/quorixMobile/foundation/api/menuMetaApi'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'

/**
 * Loads the form of a child menu, and the key of the form field that links to the parent record. Marks the
 * form as trusted, so that its scripts run.
 */
export async function loadAndTrustChildForm(menuId: string, parentMenuId: string) {
  const [{ data: meta }, { data: linkKey }] = await Promise.all([
    getFormJsonDataByMenuId(menuId),
    getEchoColumnByMenu(ANY_ROUTE, menuId, parentMenuId),
  ])
  return { menuId, meta, definition: readAndTrustRequiredDefinition(meta), linkKey }
}

export type ChildForm = Awaited<ReturnType<typeof loadAndTrustChildForm>>
