import { address } from '@/common/http/address'
import type { NextPageRequest } from '@/common/types/pages'
import type { ApprovalTaskDetail } from '../../gateways/approvals/responses'
import { loginInfoFor } from '../shell/session'
import type { WebView } from '../shell/stack'
import { openWebView, unitOf } from '../shell/webViews'

/**
 * Provides the functions with which the native approval screen loads an approval and opens its pages. `view`
 * is the page that has opened the screen. The approval is loaded with the token of this page.
 */
export const approvalTaskActions = (
  view: WebView,
  executionId: string,
): {
  load: () => Promise<ApprovalTaskDetail>
  open: (route: string, title: string | undefined, onClose: WebView['onClose']) => void
} => ({
  async load(): Promise<ApprovalTaskDetail> {
    const user = await loginInfoFor(view)
    const url = `${user?.businessGatewayUrl}${address`/approval/auth/execution/taskDetail/${executionId}`}`
    const response = await fetch(url, { headers: { Authorization: user?.token ?? '' } })
    const answer = (await response.json()) as { status: number; message?: string; data: ApprovalTaskDetail }
    if (answer.status !== 200) throw new Error(answer.message)
    return answer.data
  },

  /** Opens a page of the approval. If `title` is set, the page gets a native title bar. */
  open(route: string, title: string | undefined, onClose: WebView['onClose']) {
    const bar: NextPageRequest = title ? { showNativeTop: '1', typeName: title } : {}
    openWebView(`/quorixMobile/index.html#${route}`, { ...unitOf(view), ...bar }, onClose)
  },
})

export type ApprovalTask = ReturnType<typeof approvalTaskActions>
