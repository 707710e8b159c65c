import { VARovaru } from './VARovaru'

/** Where a user creates or joins a unit. */
export function openOnboarding(): void {
  VARovaru.performNativeMethodWithCustomKey('nativeJump', {
    path: 'index.html#/newuserhome/1',
    query: { localKey: 'mobile' },
    jumpType: 'queryType',
  })
}
