import { flushPromises } from '@vue/test-utils'
import { expect, vi } from 'vitest'
import { eventually } from './screen'

/**
 * Delays the next response to a request whose URL contains `path`. Returns a function that lets this response
 * arrive. Until then, the test can do other things.
 */
export function holdNextResponse(path: string): () => Promise<void> {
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
    // The page needs several asynchronous steps to read the body of the response.
    for (let step = 0; step < 5; step++) await flushPromises()
  }
}
