import { flushPromises } from '@vue/test-utils'
import { expect, vi } from 'vitest'
import { eventually } from './screen'

/** Keeps back the next answer to a path, so that a test decides what overtakes it. Gives what lets it through. */
export function holdNextAnswer(path: string): () => Promise<void> {
  const send = globalThis.fetch
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  let held: Promise<Response> | undefined

  vi.stubGlobal('fetch', async (url: string, init?: RequestInit) => {
    if (held || !url.includes(path)) return send(url, init)
    const answer = (held = send(url, init))
    await released
    return answer
  })

  return async () => {
    await eventually(() => expect(held).toBeDefined())
    await held
    release()
    // The body is read in steps of its own.
    for (let step = 0; step < 5; step++) await flushPromises()
  }
}
