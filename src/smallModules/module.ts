import type { RouteRecordRaw } from 'vue-router'

/** Where a client logs the status and the message of its responses. */
export type LogTarget = 'console' | 'shell'
export type ClientName = 'registry' | 'business' | 'domainGateway' | 'messageCenter' | 'helpCenter'

/** Everything that differs between the five small modules. */
export interface SmallModule {
  /**
   * The name of this module. `jumpToWebPage` opens pages of this module, unless its query names another one.
   */
  localKey: string
  routes: RouteRecordRaw[]
  /** The route guard opens these routes without loading the user from the shell. */
  publicRoutes: RouteRecordRaw[]
  /** If true, the module uses the colours of the shell's theme. */
  themed: boolean
  traces?: Partial<Record<ClientName, LogTarget>>
}

let running: SmallModule

/** Returns the module to which the current page belongs. */
export const runningModule = () => running
export const setRunningModule = (module: SmallModule) => void (running = module)
