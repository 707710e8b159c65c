import { VARovaru } from '@/common/bridge/VARovaru'
import { useMemoStore } from './store'

/** Opens a route of this module in a new web view. The token becomes its last segment. */
export function openMemoPage(route: string): void {
  const fileUrl = `${location.origin}/#${route}/${encodeURIComponent(useMemoStore().token ?? '')}`
  VARovaru.openFileOrPickFromNative({ type: '2', hiddenBarFlag: '0', fileUrl })
}
