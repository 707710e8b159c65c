import { drawFace } from '@simulator/camera/drawnFace'
import { replaceMissingCamera } from '@simulator/camera/replaceMissingCamera'
import type { Backend } from '@simulator/gateways/backend'
import { simulatedAppSettings } from '@simulator/server/pages'
import { transformWithOxc } from 'vite'

/**
 * Replaces the native app by a few simple responses, because an old browser cannot run the simulated phone.
 * The page can ask for the user and use a storage, but there are no contacts. The page receives the source
 * text of this function, so the function must not use anything from outside its own body.
 */
function answerAlone(userInfo: unknown) {
  const stored: Record<string, unknown> = {}
  const answers: Record<string, (request: { key: string; value?: unknown }) => unknown> = {
    userInfo: () => userInfo,
    setStorage: ({ key, value }) => void (stored[key] = value),
    getStorage: ({ key }) => stored[key],
    dynamicConfig: () => ({}),
    openCamera: () => 'ok',
  }
  Object.assign(window, {
    NativeShellBridge: {
      callHandler(name: string, payload: unknown, onAnswer?: (answer: string) => void) {
        const request = (typeof payload === 'string' && payload ? JSON.parse(payload) : payload) || {}
        const find = answers[request.type] || answers[name]
        if (!find || !onAnswer) return
        const answer = find(request)
        setTimeout(() => onAnswer(typeof answer === 'string' ? answer : JSON.stringify(answer) || ''))
      },
      registerHandler() {},
    },
  })
}

/**
 * Compiles class fields to plain assignments. Otherwise, the compiled script would import a helper function
 * from a package.
 */
const assumptions = { setPublicClassFields: true }

const inWordsOf = async (target: string, script: string) =>
  (await transformWithOxc(script, 'script.js', { target, assumptions })).code

/**
 * Compiles the scripts in the backend's responses for the old browser. For example, the simulated map service
 * sends such a script.
 */
export const withOlderScripts = (backend: Backend, target: string): Backend => ({
  ...backend,
  async fetch(request) {
    const response = await backend.fetch(request)
    const isScript = response.headers.get('Content-Type')?.includes('javascript')
    return isScript ? new Response(await inWordsOf(target, await response.text()), response) : response
  },
})

/** Returns the script that a page needs if it is opened without a phone, compiled for the old browser. */
export async function standInShell(userInfo: unknown, port: number, target: string) {
  const script = [
    `window.appSettings = ${JSON.stringify(simulatedAppSettings(port))}`,
    `(${replaceMissingCamera.toString()})(${drawFace.toString()})`,
    `(${answerAlone.toString()})(${JSON.stringify(userInfo)})`,
  ].join(';\n')
  return inWordsOf(target, script)
}
