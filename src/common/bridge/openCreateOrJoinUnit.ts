import { VARovaru } from './VARovaru'

/**
 * Opens the page on which a user creates or joins a unit. If the user belongs to no unit, requests fail with
 * `WithoutUnit`. Error views then offer to open this page.
 */
export function openCreateOrJoinUnit(): void {
  VARovaru.performNativeMethodWithCustomKey('nativeJump', {
    path: 'index.html#/newuserhome/1',
    query: { localKey: 'mobile' },
    jumpType: 'queryType',
  })
}
