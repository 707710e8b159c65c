import { address } from '@/common/http/address'
import type { NextPageRequest } from '@/common/types/pages'
import type { ApprovalTaskDetail } from '../../gateways/approvals/answers'
import { userOf } from '../shell/session'
import type { WebView } from '../shell/stack'
import { openWebView } from '../shell/webViews'

/** What the app's detail of an approval does by itself, as whoever its opener works as. */
export const approvalTaskOf = (opener: WebView, executionId: string) => ({
  async load(): Promise<ApprovalTaskDetail> {
    const user = await userOf(opener)
    const url = `${user?.businessGatewayUrl}${address`/approval/auth/execution/taskDetail/${executionId}`}`
    const response = await fetch(url, { headers: { Authorization: user?.token ?? '' } })
    const answer = (await response.json()) as { status: number; message?: string; data: ApprovalTaskDetail }
    if (answer.status !== 200) throw new Error(answer.message)
    return answer.data
  },

  /** With a `title` the page gets the shell's bar. */
  open(route: string, title: string | undefined, onClose: WebView['onClose']) {
    const request: NextPageRequest = title ? { showNativeTop: '1', typeName: title } : {}
    openWebView(`/quorixMobile/index.html#${route}`, request, onClose)
  },
})

export type ApprovalTask = ReturnType<typeof approvalTaskOf>
