import type { Carrier } from '../http/transport'

/**
 * Sends a request like `fetch`, and reports the progress of the upload. Uses `XMLHttpRequest`, because
 * `fetch` cannot measure this.
 */
export function createFetchWithProgress(onProgress?: (percent: number) => void): Carrier {
  return (url, { method = 'GET', headers, body, signal }, onMove) =>
    new Promise((resolve, reject) => {
      const fail = () => reject(new Error('No answer came.'))
      if (signal?.aborted) return fail()

      const request = new XMLHttpRequest()
      request.open(method, url)
      new Headers(headers).forEach((value, name) => request.setRequestHeader(name, value))
      request.upload.onprogress = ({ loaded, total }) => {
        onMove()
        if (total > 0) onProgress?.(Math.floor((loaded * 100) / total))
      }
      request.onloadend = () => {
        const { status, responseText } = request
        // The `Response` constructor only accepts status 200 to 599. A broken connection has status 0. An
        // empty text is replaced by null, because the constructor throws for status 204 with a body.
        if (status >= 200 && status < 600) resolve(new Response(responseText || null, { status }))
        else fail()
      }
      signal?.addEventListener('abort', () => request.abort())
      request.send(body as XMLHttpRequestBodyInit)
    })
}
