import { asText } from '@/common/text/asText'
import { lazyView } from '@/common/ui/lazy/lazyView'
import { getMenuMetaById } from '@/quorixMobile/foundation/api/menuMetaApi'
import { queryMultiColumnValue } from '@/quorixMobile/foundation/api/workAssembleApi'
import { statusOptionsOf } from '@/quorixMobile/foundation/records/queryRules'
import { reloadWhenIndexed } from '@/quorixMobile/foundation/records/reloadWhenIndexed'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import { TARGET_STATUSES } from '../core/targetStatus'
import type { WorkRef } from '../core/workRef'
import { ifRecordExists } from './openWork'
import type { WorkAction } from './workAction'
import type { WorkStatusParams } from './workStatus'

const UpTargetStatus = lazyView(() => import('./UpTargetStatus.vue'))

const exits = (close: () => void, refresh: () => void) => ({
  onClose: close,
  onSaveAfter() {
    close()
    reloadWhenIndexed(refresh)()
  },
})

/**
 * Loads the status of a record, and the statuses that the user can choose for it. The list contains only a
 * code for the status picture, not the status itself.
 */
async function recordStatusOf({ menuId, businessId, progress }: WorkRef) {
  const menu = menuId ? (await getMenuMetaById(menuId)).data : undefined
  if (!menu?.attr) return undefined
  const { statusKey, statusModifyFlag } = menu.attr
  let status = '0'
  if (statusKey) {
    const { data } = await queryMultiColumnValue(menu.instantRoute || ANY_ROUTE, {
      businessId,
      keySet: [statusKey],
    })
    if (data) status = asText(data[statusKey])
  }
  const statusDisabled = statusModifyFlag !== '1'
  return { ...menu.attr, statusList: statusOptionsOf(menu), status, process: progress, statusDisabled }
}

const editRecordStatus = ifRecordExists(async (work, { panels, busyWhile, hasMovedOn, refresh }) => {
  const objectParams = await busyWhile(recordStatusOf(work))
  if (!objectParams || hasMovedOn()) return
  const { menuId, businessId } = work
  panels.open({
    component: 'UpBusinessStatus',
    frame: 'sheet',
    props: (close) => ({
      instantRoute: ANY_ROUTE,
      menuId,
      businessId,
      objectParams,
      ...exits(close, refresh),
    }),
  })
})

const editWorkStatus: WorkAction = ({ kind, workId, status, progress }, { panels, refresh }) => {
  const type = kind === 'task' ? 'task' : 'target'
  const objectParams: WorkStatusParams = {
    type,
    workId,
    status,
    process: progress,
    statusList: TARGET_STATUSES,
  }
  panels.open({
    component: UpTargetStatus,
    frame: 'sheet',
    props: (close) => ({ objectParams, ...exits(close, refresh) }),
  })
}

/** Opens the sheet that changes the status of a work item. */
export const editStatus: WorkAction = (work, tools) =>
  work.kind === 'record' || work.kind === 'chat' ? editRecordStatus(work, tools) : editWorkStatus(work, tools)
