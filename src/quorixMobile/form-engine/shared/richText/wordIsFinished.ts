import type Quill from 'quill'

/**
 * Resolves as soon as the user is not composing a word with an input method. Changing the text earlier would interrupt the
 * user.
 */
export const wordIsFinished = (quill: Quill): Promise<void> =>
  new Promise((resolve) => {
    if (quill.composition.isComposing) quill.once('composition-end', () => resolve())
    else resolve()
  })
