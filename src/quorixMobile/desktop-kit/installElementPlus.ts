import { provideGlobalConfig } from 'element-plus/es/components/config-provider/index.mjs'
import { ElLoading } from 'element-plus/es/components/loading/index.mjs'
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
import { setStackingBase, sharedCounter } from './stacking'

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

interface ElementPlusSettings {
  locale?: typeof zhCn
  size?: '' | 'large' | 'default' | 'small'
  /** The popups of Element Plus get z-indexes above this number. */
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
  { locale = zhCn, size = '', zIndex = 2000 }: ElementPlusSettings = {},
): void {
  if (installed.has(app)) return
  installed.add(app)
  provideGlobalConfig({ locale, size, zIndex }, app, true)
  app.provide(ZINDEX_INJECTION_KEY, sharedCounter)
  setStackingBase(zIndex)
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
