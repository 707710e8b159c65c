import { VARovaru } from './VARovaru'

/**
 * Opens the page on which a user creates or joins a unit. Error views offer this if a request failed with
 * `WithoutUnit`, because the user belongs to no unit.
 */
export function openOnboarding(): void {
  VARovaru.performNativeMethodWithCustomKey('nativeJump', {
    path: 'index.html#/newuserhome/1',
    query: { localKey: 'mobile' },
    jumpType: 'queryType',
  })
}
