import { loginInfoFor } from '../shell/session'
import type { WebView } from '../shell/stack'

/**
 * Sends a request from a native screen to a gateway. `view` is the page that has opened the screen. The
 * request is sent with the token of this page.
 */
export async function postToGateway<Data = void>(
  view: WebView,
  path: string,
  body: object,
  gateway: 'businessGatewayUrl' | 'messageCenterGatewayUrl' = 'businessGatewayUrl',
): Promise<Data> {
  const user = await loginInfoFor(view)
  const response = await fetch(`${user?.[gateway]}${path}`, {
    method: 'POST',
    headers: { Authorization: user?.token ?? '', 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  })
  const { status, message, data } = (await response.json()) as {
    status: number
    message?: string
    data: Data
  }
  if (status !== 200) throw new Error(message)
  return data
}
