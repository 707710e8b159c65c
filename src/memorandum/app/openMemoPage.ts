import { VARovaru } from '@/common/bridge/VARovaru'
import { useMemoStore } from './store'

/** Opens a route of this module in a new web view. The token is added as the last segment of the route. */
export function openMemoPage(route: string): void {
  const fileUrl = `${location.origin}/#${route}/${encodeURIComponent(useMemoStore().token ?? '')}`
  VARovaru.openFileOrPickFromNative({ type: '2', hiddenBarFlag: '0', fileUrl })
}
