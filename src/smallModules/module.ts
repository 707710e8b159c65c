import type { RouteRecordRaw } from 'vue-router'

/** Where a client logs the status and the message of its responses. */
export type LogTarget = 'console' | 'shell'
export type ClientName = 'registry' | 'business' | 'domainGateway' | 'messageCenter' | 'helpCenter'

/**
 * The settings of a small module. Small modules are small web apps inside the product, such as `enterprise`,
 * in which users create and manage units.
 */
export interface SmallModule {
  /**
   * The name of the module, such as "enterprise". The shell needs it to open a page of this module: see
   * `jumpToWebPage`.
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
export const runningModule = (): SmallModule => running
export const setRunningModule = (module: SmallModule) => void (running = module)
