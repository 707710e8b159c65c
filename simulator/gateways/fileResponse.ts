import type { StoredFile } from '../world/files'

/**
 * Returns a response with the content of a file. If the file is missing, the response is an HTTP error with
 * plain text. Other errors are sent as JSON, but clients that load files do not expect JSON.
 */
export function fileResponse(
  file: StoredFile | undefined,
  disposition: 'inline' | 'attachment' = 'inline',
): Response {
  if (!file) return new Response('No such file', { status: 404 })
  const headers = {
    'Content-Type': file.fileType,
    'Content-Disposition': `${disposition}; filename=${encodeURIComponent(file.fileName)}`,
  }
  return new Response(file.bytes, { headers })
}
