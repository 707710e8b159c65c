import { keptElementsIn } from './keptElements'

/**
 * Matches every address with a scheme other than "http" and "https", such as "file:" or "data:". A picture
 * with such an address cannot stay in a stored text.
 */
const PRIVATE_ADDRESS = /^\s*(?!https?:)[a-z][\w+.-]*:/i

/** Returns the picture that a "data:" address contains. */
function pictureIn(address: string): File | undefined {
  const [head = '', data = ''] = address.split(/,(.*)/s)
  const [, type, format = ''] = /^\s*data:(image\/([a-z]+)[^;]*)/i.exec(head) ?? []
  if (!type) return
  try {
    const isText = !/;base64$/i.test(head)
    const content = isText
      ? decodeURIComponent(data)
      : Uint8Array.from(atob(data), (byte) => byte.charCodeAt(0))
    return new File([content], `图片.${format}`, { type })
  } catch {
    // The data is damaged, so there is no picture to return.
  }
}

/**
 * Uploads the pictures in a pasted text, and puts markers in their place. Otherwise the picture data would be
 * stored inside the text. Returns false if something had to be removed that is no usable picture. If `upload`
 * rejects a picture, it tells the user the reason itself.
 */
export function uploadPastedPictures(page: Document, upload: (picture: File) => string | undefined): boolean {
  const kept = keptElementsIn(page)
  let isWhole = true
  for (const media of Array.from(page.querySelectorAll('[src]'))) {
    const address = media.getAttribute('src') ?? ''
    if (!PRIVATE_ADDRESS.test(address)) continue
    // Does not upload pictures inside an element that is kept as a whole, because their markers could not be
    // replaced later.
    const picture = kept.some((element) => element.contains(media)) ? undefined : pictureIn(address)
    const id = picture && upload(picture)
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
