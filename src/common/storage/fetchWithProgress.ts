import type { Carrier } from '../http/transport'

/** `fetch` cannot tell how much of a body has gone out; `XMLHttpRequest` can. */
export function fetchWithProgress(onProgress?: (percent: number) => void): Carrier {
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
        // `Response` throws for any other status (0 is a broken connection), and for a 204 with a body, even "".
        if (status >= 200 && status < 600) resolve(new Response(responseText || null, { status }))
        else fail()
      }
      signal?.addEventListener('abort', () => request.abort())
      request.send(body as XMLHttpRequestBodyInit)
    })
}
