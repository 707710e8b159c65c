import type { StoredFile } from '../world/files'

/** A file's bytes. A missing one is an HTTP error, not an envelope: whoever asks expects none. */
export function fileAnswer(file: StoredFile | undefined, disposition: 'inline' | 'attachment' = 'inline') {
  if (!file) return new Response('No such file', { status: 404 })
  const headers = {
    'Content-Type': file.fileType,
    'Content-Disposition': `${disposition}; filename=${encodeURIComponent(file.fileName)}`,
  }
  return new Response(file.bytes, { headers })
}
