import { keptElementsIn } from './keptElements'

/** An address that means something only to the program from which the text was copied. */
const PRIVATE_ADDRESS = /^\s*(?!https?:)[a-z][\w+.-]*:/i

/** The picture that a "data:" address holds. */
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
    // Damaged data is no picture.
  }
}

/**
 * Replaces the pictures that a pasted text brings along by markers of their uploads, so that none is stored inside the
 * text. False when something had to be left out; `upload` says itself why it refuses one.
 */
export function takePictures(page: Document, upload: (picture: File) => string | undefined): boolean {
  const kept = keptElementsIn(page)
  let isWhole = true
  for (const media of Array.from(page.querySelectorAll('[src]'))) {
    const address = media.getAttribute('src') ?? ''
    if (!PRIVATE_ADDRESS.test(address)) continue
    // A marker inside an element that is kept as one piece could not be replaced.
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
