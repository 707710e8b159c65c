import { createClient } from '@/common/http/client'
import { Refusal, type TransportFailure } from '@/common/http/failure'
import { toastFailure } from '@/common/ui/toast'
import { businessGateway } from '../../../foundation/http/clients'
import { mainPolicy, SYSTEM_ERROR } from '../../../foundation/http/policy'

function failureText(failure: Refusal | TransportFailure): string {
  if (failure instanceof Refusal) return failure.message || SYSTEM_ERROR
  return failure.fault === 'status' ? '连接服务器超时' : '似乎已断开与互联网的链接'
}

/**
 * Sends the requests of form fields. If the user's token has expired, this client renews it in the background.
 * It does not reload the page, because the user would lose a half-filled form.
 */
export const formRequest = createClient(businessGateway, {
  ...mainPolicy,
  timeout: 30_000,
  identity: () => ({ token: mainPolicy.identity().token }),
  report: (failure) => toastFailure(failureText(failure), 5000),
})
