import { readJson } from '@/common/json'

export interface FilePart {
  fileName: string
  fileType: string
  bytes: Uint8Array<ArrayBuffer>
}

const boundaryOf = (request: Request) =>
  /^multipart\/form-data;\s*boundary=(.+)$/.exec(request.headers.get('Content-Type') ?? '')?.[1]

/** `raw` holds one character for each byte. */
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
 * The parts of a multipart form, in their order; none for another body. Not `request.formData()`: in component
 * tests that garbles Chinese file names and drops empty parts.
 */
export async function formParts(request: Request) {
  const boundary = boundaryOf(request)
  if (!boundary) return []
  const raw = Buffer.from(await request.arrayBuffer()).toString('latin1')
  return raw.split(`--${boundary}`).slice(1, -1).map(readPart)
}

const withoutBytes = (part: string | FilePart) =>
  typeof part === 'string'
    ? part
    : { fileName: part.fileName, fileType: part.fileType, fileSize: part.bytes.length }

/** A body as the request log keeps it: what its JSON holds, or the parts of a form by their names. */
export async function bodyForLog(request: Request): Promise<unknown> {
  if (!boundaryOf(request)) return readJson(await request.clone().text())
  const parts = await formParts(request.clone())
  return Object.fromEntries(parts.map(([name, part]) => [name, withoutBytes(part)]))
}
