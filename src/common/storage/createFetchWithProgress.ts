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
        // Fails for a status outside 200 to 599, such as 0 for a broken connection, because the `Response`
        // constructor does not accept it. Passes null instead of an empty text, because for status 204 the
        // constructor rejects any text, even an empty one.
        if (status >= 200 && status < 600) resolve(new Response(responseText || null, { status }))
        else fail()
      }
      signal?.addEventListener('abort', () => request.abort())
      request.send(body as XMLHttpRequestBodyInit)
    })
}
