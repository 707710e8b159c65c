const BYTES_PER_MS = 2000

/**
 * Slows down an upload to the speed of a phone, so that developers can watch the progress. This has no effect
 * on the first megabytes, because the computer buffers them. To test a small file, slow down the network in
 * the browser.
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
