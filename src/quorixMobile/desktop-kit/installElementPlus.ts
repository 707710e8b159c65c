import { provideGlobalConfig } from 'element-plus/es/components/config-provider/index.mjs'
import { ElLoading } from 'element-plus/es/components/loading/index.mjs'
import { setGlobalZIndex, useGlobalZIndex } from 'vant'
import { getCurrentInstance, type App } from 'vue'
import 'element-plus/es/components/loading/style/css'
import { ElMessageBox } from 'element-plus/es/components/message-box/index.mjs'
import 'element-plus/es/components/message-box/style/css'
import { ElMessage } from 'element-plus/es/components/message/index.mjs'
import 'element-plus/es/components/message/style/css'
import { ElNotification } from 'element-plus/es/components/notification/index.mjs'
import 'element-plus/es/components/notification/style/css'
import { ZINDEX_INJECTION_KEY } from 'element-plus/es/hooks/use-z-index/index.mjs'
import zhCn from 'element-plus/es/locale/lang/zh-cn.mjs'
import { $layer, hostLayersIn } from './layers'
import './kitTheme.css'
import { addBrowserWorkarounds } from './browserWorkarounds'

/**
 * The services that administrators' scripts and templates can call, such as `this.$message(…)`. `$layer`
 * opens our own windows. All other services belong to Element Plus. Our own code imports the services
 * instead.
 */
export const kitServices = {
  $layer,
  $loading: ElLoading.service,
  $msgbox: ElMessageBox,
  $alert: ElMessageBox.alert,
  $confirm: ElMessageBox.confirm,
  $prompt: ElMessageBox.prompt,
  $notify: ElNotification,
  $message: ElMessage,
}

/** The z-index at which Vant and Element Plus both start to count. */
const FIRST_Z_INDEX = 2000

/**
 * Lets Element Plus use the z-index counter of Vant. With one counter for both, the element that was opened
 * last is always on top: a toast above a window, and a window above the panel that opened it.
 */
const sharedCounter = {
  get current() {
    return useGlobalZIndex() - FIRST_Z_INDEX
  },
  set current(_) {
    // Does nothing. Element Plus reads the counter and then writes the increased number. The getter above has
    // already increased it.
  },
}

interface ElementPlusSettings {
  locale?: typeof zhCn
  size?: '' | 'large' | 'default' | 'small'
  /**
   * Everything that opens above the page gets a z-index above this number: dialogs, windows and messages, also those
   * of Vant.
   */
  zIndex?: number
}

const installed = new WeakSet<App>()

/**
 * Sets the language, the size of controls and the z-index for Element Plus, and adds its services to the app.
 * It does not register the components of Element Plus: they are imported one by one where a template uses
 * them.
 */
export function installElementPlus(
  app: App,
  { locale = zhCn, size = '', zIndex }: ElementPlusSettings = {},
): void {
  if (installed.has(app)) return
  installed.add(app)
  provideGlobalConfig({ locale, size }, app, true)
  app.provide(ZINDEX_INJECTION_KEY, sharedCounter)
  if (zIndex !== undefined) setGlobalZIndex(zIndex)
  Object.assign(app.config.globalProperties, kitServices)
  // Gives the services the context of the app, because their messages and dialogs are rendered outside the
  // page. Without the context, they would use their own language and their own z-index.
  for (const service of [ElLoading.service, ElMessageBox, ElMessage, ElNotification])
    Object.assign(service, { _context: app._context })
  hostLayersIn(app._context)
  addBrowserWorkarounds()
}

/**
 * Sets up Element Plus for the app, if this has not been done yet. Call this function in each component that
 * may be the first on its page to use Element Plus.
 */
export function ensureElementPlusInstalled(): void {
  const app = getCurrentInstance()?.appContext.app
  if (app) installElementPlus(app)
}
