import { VARovaru } from '@/common/bridge/VARovaru'
import type { NativePageRequest } from '@/common/types/pages'
import type { ShareParams } from '@/common/types/share'
import { ignoreSecondTap } from '@/common/ui/ignoreSecondTap'

export function openShareSheet(title: string, params: ShareParams) {
  const request: NativePageRequest = { type: '3', title, params }
  ignoreSecondTap()
  VARovaru.pushToNativePage(JSON.stringify(request))
}
