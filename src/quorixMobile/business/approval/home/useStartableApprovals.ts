import { useRouter } from 'vue-router'
import { inUnitOfPage, openWebPage } from '@/common/bridge/openPage'
import { VARovaru } from '@/common/bridge/VARovaru'
import { logUnlessShown } from '@/common/http/failure'
import { alertDialog } from '@/common/ui/dialog'
import { whileLoading } from '@/common/ui/loading/loading'
import { useLoad } from '@/common/use/useLoad'
import {
  getApprovalDefinitionsByCategory,
  getApprovalDefinition,
} from '@/quorixMobile/foundation/api/approvalApi'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import type { ApprovalDefinition } from '@/quorixMobile/foundation/types/approval'
import { tileTarget, type TileTarget } from './tileTarget'

/** The approvals that the user may start, and the function that opens one of them. */
export function useStartableApprovals() {
  const store = useAppStore()
  const router = useRouter()

  // Remembers that the user has opened this page. The approval lists then return to this page, and not to the
  // home page of an application.
  store.setApplicationResources('approval')
  const categories = useLoad(async () => {
    const { data } = await getApprovalDefinitionsByCategory(store.applicationId)
    store.setApprovalList(data ?? [])
    return data ?? []
  })

  function follow(target: TileTarget, { definitionId, definitionCode }: ApprovalDefinition) {
    if (target.kind === 'misconfigured') return alertDialog({ message: '配置错误请联系管理员！' })
    switch (target.kind) {
      case 'attendance':
        return VARovaru.jumpNativeAttendApplicationMethod({ definitionId, definitionCode })
      case 'webView':
        return VARovaru.pushNextPage(JSON.stringify(inUnitOfPage(target.request)))
      case 'route':
        return router.push(target.route)
      case 'address':
        return location.assign(target.url)
      case 'foreignPage':
        return openWebPage(target.url)
    }
  }

  async function open(tapped: ApprovalDefinition) {
    const { data } = await whileLoading(() => getApprovalDefinition(tapped.definitionId))
    await follow(tileTarget(data?.wqspApplicationLinkResourceMeta, store.token ?? ''), tapped)
  }

  return {
    ...categories,
    open: (tapped: ApprovalDefinition) => open(tapped).catch(logUnlessShown),
  }
}
