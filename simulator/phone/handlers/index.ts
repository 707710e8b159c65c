// The shell's side of the protocol. The types make sure that every handler and custom key has its answer.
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
