import type { ResponseEnvelope } from '@/common/types/envelope'
import { pageRequest } from './clients'
import { downloadRequest } from './download'

/** Sends a configurable button's request: "1" GET, "2" POST, "3" a download. Any other mode sends nothing. */
export function requestByMode<Data = unknown>(
  url: string,
  mode: string | undefined,
  data?: object,
): Promise<ResponseEnvelope<Data> | undefined> | undefined {
  if (mode === '1') return pageRequest.get<Data>(url, data)
  if (mode === '2') return pageRequest.post<Data>(url, data)
  if (mode === '3') return downloadRequest({ url, method: 'POST', data })
  return undefined
}
