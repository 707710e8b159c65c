import { keptElementsIn } from './keptElements'

/**
 * Matches all addresses with a scheme other than "http" and "https", such as "file:" or "data:". A picture
 * with such an address must not stay in a stored text.
 */
const PRIVATE_ADDRESS = /^\s*(?!https?:)[a-z][\w+.-]*:/i

function decodeBase64(data: string): Uint8Array<ArrayBuffer> {
  const text = atob(data)
  const bytes = new Uint8Array(text.length)
  // `Uint8Array.from(text, …)` would be shorter, but takes a second for a large photo.
  for (let at = 0; at < text.length; at++) bytes[at] = text.charCodeAt(at)
  return bytes
}

/** Converts a "data:" address to a picture file. Returns undefined if the address contains no picture. */
function pictureIn(address: string): File | undefined {
  const [head = '', data = ''] = address.split(/,(.*)/s)
  const [, type, format = ''] = /^\s*data:(image\/([a-z]+)[^;]*)/i.exec(head) ?? []
  if (!type) return
  try {
    const isText = !/;base64$/i.test(head)
    const content = isText ? decodeURIComponent(data) : decodeBase64(data)
    return new File([content], `图片.${format}`, { type })
  } catch {
    // Returns undefined, because the data is damaged.
  }
}

/**
 * Uploads the pictures of a pasted text, so that their data is not stored inside the text. A marker takes the
 * place of each picture until it is uploaded.
 * Pictures that cannot be uploaded are removed, for example those with a "file:" address. The function then
 * returns false, and the caller must tell the user. But if a picture is only too large, the function returns
 * true, because `startUpload` tells the user.
 */
export function uploadOrRemovePastedPictures(
  page: Document,
  startUpload: (picture: File) => string | undefined,
): boolean {
  const kept = keptElementsIn(page)
  let isWhole = true
  for (const media of Array.from(page.querySelectorAll('[src]'))) {
    const address = media.getAttribute('src') ?? ''
    if (!PRIVATE_ADDRESS.test(address)) continue
    // Pictures inside a kept element (one that Quill cannot edit) are not uploaded. The marker would become
    // part of the kept element and could not be replaced by the picture.
    const picture = kept.some((element) => element.contains(media)) ? undefined : pictureIn(address)
    const id = picture && startUpload(picture)
    if (id) {
      const marker = page.createElement('span')
      marker.className = 'wq-upload-marker'
      marker.dataset.upload = id
      media.replaceWith(marker)
    } else media.remove()
    isWhole &&= !!picture
  }
  return isWhole
}
