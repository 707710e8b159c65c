import type { RouteRecordRaw } from 'vue-router'

/** Where a client notes the status and message of its answers. */
export type Trace = 'console' | 'shell'
export type ClientName = 'registry' | 'business' | 'domainGateway' | 'messageCenter' | 'helpCenter'

/** All that differs between the five small modules. */
export interface SmallModule {
  /** The module whose pages `jumpToWebPage` opens unless told otherwise. */
  localKey: string
  routes: RouteRecordRaw[]
  /** The guard lets these pass without asking the shell. */
  publicRoutes: RouteRecordRaw[]
  /** Whether it wears the shell's colours. */
  themed: boolean
  traces?: Partial<Record<ClientName, Trace>>
}

let running: SmallModule

/** The module of this page. */
export const runningModule = () => running
export const setRunningModule = (module: SmallModule) => void (running = module)
