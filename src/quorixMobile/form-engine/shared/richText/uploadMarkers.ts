// While a picture is uploading, a marker in the text of the editor shows its position. This file finds these markers, and
// replaces them by the pictures.
import Quill, { Delta, Range } from 'quill'
import type { UploadMarker } from './blots'

export function createUploadMarkers(quill: Quill) {
  const elements = () => Array.from(quill.root.querySelectorAll<HTMLElement>('[data-upload]'))
  const idOf = (element: HTMLElement) => element.dataset.upload ?? ''
  const markerAt = (element: HTMLElement) => Quill.find(element) as UploadMarker | null

  /** Returns the marker of this upload. Undefined if it was removed. */
  function find(id: string): UploadMarker | undefined {
    const element = elements().find((other) => idOf(other) === id)
    return (element && markerAt(element)) ?? undefined
  }

  /** Adds a marker at the end of the text. A code block cannot contain a marker, so the marker then gets a new line. */
  function addAtEnd(id: string) {
    const end = quill.getLength() - 1
    quill.insertEmbed(quill.getFormat(end)['code-block'] ? end + 1 : end, 'uploadMarker', id)
    return find(id)
  }

  function replace(id: string, content: string | { image: string }) {
    const marker = find(id)
    if (!marker) return
    const index = quill.getIndex(marker)
    const removal = new Delta().retain(index).delete(1)
    const insertion = new Delta().retain(index).insert(content)
    const cursor = quill.getSelection()
    // Removes the marker first, without adding this step to the undo history. Otherwise "undo" would show the
    // marker again.
    quill.updateContents(removal)
    // Only a change with the source 'user' can be undone. Quill ignores such a change while the editor is
    // disabled, except inside `editReadOnly`.
    quill.editReadOnly(() => quill.updateContents(insertion, 'user'))
    const change = removal.compose(insertion)
    if (!cursor) return
    // Sets the cursor again, because of a problem in Chrome. After such a change, Chrome reports the correct
    // position of the cursor, but inserts typed text somewhere else.
    const place = new Range(change.transformPosition(cursor.index), cursor.length)
    quill.selection.setRange(place, true, 'silent')
  }

  return {
    find,
    addAtEnd,
    replace,

    /** Removes all markers for which `isNeeded` returns false. */
    removeUnless(isNeeded: (id: string) => boolean) {
      for (const element of elements()) if (!isNeeded(idOf(element))) markerAt(element)?.remove()
    },

    /** Calls the listener with the id of the upload when the user taps its marker. */
    onTap(listener: (id: string) => void) {
      quill.root.addEventListener('click', ({ target }) => {
        const element = target instanceof Element && target.closest<HTMLElement>('[data-upload]')
        if (element) listener(idOf(element))
      })
    },
  }
}
