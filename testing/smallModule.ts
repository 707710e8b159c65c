import { dynamicConfig } from '@simulator/data/dynamicConfig'
import { flushPromises } from '@vue/test-utils'
import { onTestFinished, vi } from 'vitest'
import type { ShellChannel } from '@/common/bridge/protocol'
import { settings } from '@/common/settings'
import type { NativeUserInfo } from '@/common/types/user'
import type { SmallModule } from '@/smallModules/module'
import { startModule } from '@/smallModules/start'
import { useModuleStore } from '@/smallModules/store'
import { connectBackend, TEST_PORT } from './backend'
import { installShell } from './shell'

export const TEST_DEVICE = { deviceId: 'phone-1', deviceName: '测试手机', appKey: 'RUF' }

/**
 * The responses that the simulated shell sends automatically, in addition to those of `installShell`. The
 * keys are the types of the requests.
 */
const ownAnswers: Record<string, unknown> = { setStorage: '', dynamicConfig }

interface Situation {
  /** The signed-in user. If omitted, nobody is signed in. */
  identityId?: string
  /** Additional data in the shell's response to "userInfo". */
  native?: NativeUserInfo
  /**
   * What pages have stored in the shell. If omitted, the shell does not respond when a page reads from it.
   */
  storage?: Map<string, unknown>
}

/**
 * Prepares one of the small modules with a simulated shell and backend. `open` starts the module in the same
 * way as its entry page.
 */
export function prepareSmallModule(
  module: SmallModule,
  { identityId = '', native, storage }: Situation = {},
) {
  const backend = connectBackend()
  const loginInfo = () => backend.loginInfo(identityId, TEST_PORT) ?? null
  const userInfo = () => ({ ...TEST_DEVICE, deviceType: 'android', loginInfo: loginInfo(), ...native })
  const shell = installShell(userInfo, storage)

  const channel = Reflect.get(globalThis, settings.channel.globalName) as ShellChannel
  const note = channel.callHandler.bind(channel)
  vi.spyOn(channel, 'callHandler').mockImplementation((...sent) => {
    note(...sent)
    const call = shell.calls.at(-1)
    if (call && call.name in ownAnswers) queueMicrotask(() => call.answer(ownAnswers[call.name]))
  })

  /** Starts the module without waiting for its first page. */
  function start(path: string) {
    history.replaceState(null, '', `#${path}`)
    const root = document.body.appendChild(Object.assign(document.createElement('div'), { id: 'app' }))
    const { app, router } = startModule(module)
    onTestFinished(() => {
      app.unmount()
      root.remove()
    })
    return { router, store: useModuleStore() }
  }

  async function open(path: string) {
    const page = start(path)
    await page.router.isReady()
    await flushPromises()
    return { backend, shell, ...page }
  }

  return { backend, shell, start, open }
}

export const openSmallModule = (module: SmallModule, path: string, situation?: Situation) =>
  prepareSmallModule(module, situation).open(path)
