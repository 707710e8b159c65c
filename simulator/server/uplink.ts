const BYTES_PER_MS = 2000

/**
 * Takes in a request's body no faster than a phone sends it, so that an upload can be watched. The first
 * megabytes vanish into the machine's own buffers: for a small file, throttle the network in the browser.
 */
export function atPhoneSpeed(request: Request): Request {
  if (!request.body || !request.url.includes('/upload')) return request
  const slowly = new TransformStream<Uint8Array, Uint8Array>({
    async transform(chunk, output) {
      await new Promise((resolve) => setTimeout(resolve, chunk.length / BYTES_PER_MS))
      output.enqueue(chunk)
    },
  })
  const { url, method, headers } = request
  return new Request(url, {
    method,
    headers,
    body: request.body.pipeThrough(slowly),
    duplex: 'half',
  } as RequestInit)
}
