import { VARovaru } from '@/common/bridge/VARovaru'
import type { NativePageRequest } from '@/common/types/pages'
import type { ShareParams } from '@/common/types/share'

export function openShareSheet(title: string, params: ShareParams) {
  const request: NativePageRequest = { type: '3', title, params }
  VARovaru.pushToNativePage(JSON.stringify(request))
}
