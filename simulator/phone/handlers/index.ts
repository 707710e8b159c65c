// The functions of the simulated native app that pages can call. If one of them is missing here, the type
// check fails.
import { deviceHandlers, deviceKeys } from './device'
import { nativePageHandlers, nativePageKeys } from './nativePages'
import { pageHandlers, pageKeys } from './pages'
import { recordHandlers, recordKeys } from './records'
import type { CustomKeyHandlers, Handlers } from './types'

export const handlers: Handlers = {
  ...pageHandlers,
  ...nativePageHandlers,
  ...deviceHandlers,
  ...recordHandlers,
}

export const customKeys: CustomKeyHandlers = { ...pageKeys, ...nativePageKeys, ...deviceKeys, ...recordKeys }
