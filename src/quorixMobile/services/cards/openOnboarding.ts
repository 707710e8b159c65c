import { VARovaru } from '@/common/bridge/VARovaru'
import { ignoreSecondTap } from '@/common/ui/ignoreSecondTap'

/** Where a user creates or joins a unit. */
export function openOnboarding(): void {
  ignoreSecondTap()
  VARovaru.performNativeMethodWithCustomKey('nativeJump', {
    path: 'index.html#/newuserhome/1',
    query: { localKey: 'mobile' },
    jumpType: 'queryType',
  })
}
