import type { NextPageRequest } from '../types/pages'
import { ignoreSecondTap } from '../ui/ignoreSecondTap'
import type { OnAnswer } from './protocol'
import { VARovaru } from './VARovaru'

/** Opens a route in a new web view: of the main module and with the token, unless `options` say otherwise. */
export function openPage(route: string, options?: NextPageRequest, onReturn?: OnAnswer): void {
  const request: NextPageRequest = {
    tokenFlag: '1',
    targetType: '0',
    localKey: 'quorixMobile',
    localUrl: `index.html#${route}`,
    ...options,
  }
  ignoreSecondTap()
  VARovaru.pushNextPage(JSON.stringify(request), onReturn)
}
