const KILOBYTE = 1024
export const MEGABYTE = 1024 * KILOBYTE

/**
 * Returns a file size as text, such as "1.50KB". From 1000 KB on, the text is in megabytes, such as "0.98MB".
 * Returns an empty text if the size is unknown.
 */
export function fileSizeText(size: number | string | null | undefined): string {
  // Stored records may contain the size as a text.
  const bytes = parseFloat(String(size))
  if (Number.isNaN(bytes)) return ''
  const kilobytes = (bytes / KILOBYTE).toFixed(2)
  return Number(kilobytes) < 1000 ? `${kilobytes}KB` : `${(bytes / MEGABYTE).toFixed(2)}MB`
}

/** Returns the size of an attachment as approvals store it, such as "0.25Mb". */
export const megabytesText = (bytes: number): string => `${(bytes / MEGABYTE).toFixed(2)}Mb`
