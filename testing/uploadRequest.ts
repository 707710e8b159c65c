/**
 * Replaces `XMLHttpRequest` in tests. It has only those members that an upload needs, and sends the data with
 * the test's `fetch`. The progress is 50 % from the start until the response arrives, and then 100 %.
 */
export class UploadRequest {
  status = 0
  responseText = ''
  onloadend?: () => void
  readonly upload: { onprogress?: (progress: { loaded: number; total: number }) => void } = {}

  private target = { method: '', url: '' }
  private readonly headers: Record<string, string> = {}
  private readonly controller = new AbortController()

  open(method: string, url: string) {
    this.target = { method, url }
  }

  setRequestHeader(name: string, value: string) {
    this.headers[name] = value
  }

  /** Ends the request immediately, whatever `fetch` returns later. */
  abort() {
    this.controller.abort()
    this.onloadend?.()
  }

  send(body: BodyInit) {
    const end = () => this.onloadend?.()
    this.exchange(body).then(end, end)
  }

  private async exchange(body: BodyInit) {
    const { method, url } = this.target
    const answer = fetch(url, { method, headers: this.headers, body, signal: this.controller.signal })
    this.upload.onprogress?.({ loaded: 1, total: 2 })
    const response = await answer
    this.upload.onprogress?.({ loaded: 2, total: 2 })
    this.responseText = await response.text()
    this.status = response.status
  }
}
