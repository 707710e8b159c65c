import { flushPromises } from '@vue/test-utils'
import { onTestFinished } from 'vitest'
import type { NativeUserInfo } from '@/common/types/user'
import { startMemorandum } from '@/memorandum/app/start'
import { useMemoStore } from '@/memorandum/app/store'
import { routes } from '@/memorandum/routes'
import { connectBackend, TEST_PORT } from './backend'
import { installShell } from './shell'

interface Situation {
  identityId?: string
  /**
   * Additional data in the shell's response to "userInfo". If the test changes this object, the next response
   * contains the change.
   */
  native?: NativeUserInfo
}

/**
 * Prepares the pages for memos and schedules with a simulated shell and backend. The test can change the
 * backend before it calls `open` with a route.
 */
export function prepareMemo({ identityId = 'identity-wangfang', native }: Situation = {}) {
  const backend = connectBackend()
  const loginInfo = () => backend.loginInfo(identityId, TEST_PORT)
  const token = loginInfo()?.token ?? ''
  const shell = installShell(() => ({ loginInfo: loginInfo(), showBackFlag: '1', ...native }))

  const requests: { method: string; path: string; query: URLSearchParams; body: unknown }[] = []
  const answer = backend.fetch
  backend.fetch = async (request) => {
    const { pathname: path, searchParams: query } = new URL(request.url)
    const text = await request.clone().text()
    requests.push({ method: request.method, path, query, body: text ? JSON.parse(text) : undefined })
    return answer(request)
  }

  const driver = {
    backend,
    shell,
    token,
    /** Returns the requests so far whose path contains this text. */
    sent: (part = '') => requests.filter(({ path }) => path.includes(part)),
    /**
     * Returns the routes that were opened in new web views. The user's token is replaced by the text
     * ":token", so that tests can compare the routes.
     */
    opened: () =>
      (shell.sent('openFileOrPicture') as { fileUrl: string }[]).map(({ fileUrl }) =>
        fileUrl.replace(`${location.origin}/#`, '').replace(encodeURIComponent(token), ':token'),
      ),
  }

  /**
   * Starts the module without waiting for its first page. A ":token" in the path is replaced by the user's
   * token.
   */
  function start(path: string) {
    history.replaceState(null, '', `#${path.replace(':token', encodeURIComponent(token))}`)
    const root = document.body.appendChild(Object.assign(document.createElement('div'), { id: 'app' }))
    const { app, router } = startMemorandum(routes)
    onTestFinished(() => {
      app.unmount()
      root.remove()
    })
    return { ...driver, router, store: useMemoStore() }
  }

  async function open(path: string) {
    const page = start(path)
    await page.router.isReady()
    await flushPromises()
    return page
  }

  return { ...driver, start, open }
}

export const openMemo = (path: string, situation?: Situation) => prepareMemo(situation).open(path)

/** Returns whether the message about a missing connection covers the page. */
export const isNoNetworkCoverShown = () => document.querySelector('.no-network-cover') !== null
