import { readJson } from '@/common/json'

export interface FilePart {
  fileName: string
  fileType: string
  bytes: Uint8Array<ArrayBuffer>
}

const boundaryOf = (request: Request) =>
  /^multipart\/form-data;\s*boundary=(.+)$/.exec(request.headers.get('Content-Type') ?? '')?.[1]

/** Reads one part of a multipart form. Each character of `raw` is one byte. */
function readPart(raw: string): [name: string, value: string | FilePart] {
  const headEnd = raw.indexOf('\r\n\r\n')
  const head = Buffer.from(raw.slice(0, headEnd), 'latin1').toString()
  const content = Buffer.from(raw.slice(headEnd + 4, -2), 'latin1')
  const name = /; name="(.*?)"/.exec(head)?.[1] ?? ''
  const fileName = /; filename="(.*?)"/.exec(head)?.[1]
  if (fileName === undefined) return [name, content.toString()]
  const fileType = /^Content-Type: (.*)$/im.exec(head)?.[1] ?? ''
  return [name, { fileName, fileType, bytes: new Uint8Array(content) }]
}

/**
 * Returns the parts of a multipart form in their order. For any other body, returns an empty list. Does not
 * use `request.formData()`, because in component tests that function damages Chinese file names and drops
 * empty parts.
 */
export async function formParts(request: Request): Promise<[name: string, value: string | FilePart][]> {
  const boundary = boundaryOf(request)
  if (!boundary) return []
  const raw = Buffer.from(await request.arrayBuffer()).toString('latin1')
  return raw.split(`--${boundary}`).slice(1, -1).map(readPart)
}

const withoutBytes = (part: string | FilePart) =>
  typeof part === 'string'
    ? part
    : { fileName: part.fileName, fileType: part.fileType, fileSize: part.bytes.length }

/**
 * Returns the body of a request for the list `requests` of the backend, which tests can read. The body is the
 * parsed JSON, or the parts of a form by name. The contents of files are left out.
 */
export async function bodyForLog(request: Request): Promise<unknown> {
  if (!boundaryOf(request)) return readJson(await request.clone().text())
  const parts = await formParts(request.clone())
  return Object.fromEntries(parts.map(([name, part]) => [name, withoutBytes(part)]))
}
