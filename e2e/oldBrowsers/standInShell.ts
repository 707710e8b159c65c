import { drawFace } from '@simulator/camera/drawnFace'
import { provideCamera } from '@simulator/camera/provideCamera'
import type { Backend } from '@simulator/gateways/backend'
import { shellSettings } from '@simulator/server/pages'
import { transformWithOxc } from 'vite'

/**
 * Gives a page the shell's channel without a phone around it, which an old browser could not run. The page gets
 * this function's text, so it may use nothing from outside its own body.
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

/** Without this it would ask for a helper from a package. */
const assumptions = { setPublicClassFields: true }

const inWordsOf = async (target: string, script: string) =>
  (await transformWithOxc(script, 'script.js', { target, assumptions })).code

/** The simulated map service, too, is written for today's browsers. */
export const withOlderScripts = (backend: Backend, target: string): Backend => ({
  ...backend,
  async fetch(request) {
    const response = await backend.fetch(request)
    const isScript = response.headers.get('Content-Type')?.includes('javascript')
    return isScript ? new Response(await inWordsOf(target, await response.text()), response) : response
  },
})

/** The script for a page that is opened without a phone, in words that the browser knows. */
export async function standInShell(userInfo: unknown, port: number, target: string) {
  const script = [
    `window.appSettings = ${JSON.stringify(shellSettings(port))}`,
    `(${provideCamera.toString()})(${drawFace.toString()})`,
    `(${answerAlone.toString()})(${JSON.stringify(userInfo)})`,
  ].join(';\n')
  return inWordsOf(target, script)
}
