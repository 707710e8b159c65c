const KILOBYTE = 1024
export const MEGABYTE = 1024 * KILOBYTE

/** "1.50KB", or "0.98MB" as soon as the kilobytes would round to four digits. Empty without a size. */
export function fileSizeText(size: number | string | null | undefined): string {
  // Stored records hold sizes as texts too.
  const bytes = parseFloat(String(size))
  if (Number.isNaN(bytes)) return ''
  const kilobytes = (bytes / KILOBYTE).toFixed(2)
  return Number(kilobytes) < 1000 ? `${kilobytes}KB` : `${(bytes / MEGABYTE).toFixed(2)}MB`
}

/** The form in which an approval stores the size of an attachment: "0.25Mb". */
export const megabytesText = (bytes: number) => `${(bytes / MEGABYTE).toFixed(2)}Mb`
