import { onScopeDispose } from 'vue'
import { tabStorage } from '@/common/session/textStorage'
import { readStored, replaceStored } from '@/common/use/changeStored'

/** An older copy is not used: the pupil may be in another grade by now, or the uploaded pictures may be gone. */
const WEEK_MS = 7 * 24 * 60 * 60_000

/**
 * All users share this key, so the copy of the previous user is deleted when the next one opens the form. The
 * native app deletes it at a sign-out (see `docs/shell.md`).
 */
const STORAGE_KEY = 'signUpDraft'

interface Copy {
  /** The key of the draft in `tabStorage`. It contains the user's id. */
  draftKey: string
  draft: string
  copiedAt: number
}

/**
 * Keeps the draft in `tabStorage` if Android ends this page while the user is in another app. The native app
 * then opens the page in a new web view, whose `tabStorage` is empty. So while the page is hidden, the native
 * app stores a copy of the draft.
 * Returns a function that loads the draft. If only the native app has it, the function also puts it back into
 * `tabStorage`. Nothing is copied before this function has been called.
 */
export function useDraftCopy(key: () => string): () => Promise<string | undefined> {
  // The copy is requested as early as possible. If the native app does not respond, the form waits for some seconds.
  const stored = readStored<Copy>(STORAGE_KEY).catch(() => [])
  let isRestored = false

  function copyWhileHidden() {
    if (!isRestored) return
    const draft = document.hidden && tabStorage.get(key())
    const copies: Copy[] = draft ? [{ draftKey: key(), draft, copiedAt: Date.now() }] : []
    replaceStored(STORAGE_KEY, copies).catch(() => {})
  }
  document.addEventListener('visibilitychange', copyWhileHidden)
  onScopeDispose(() => document.removeEventListener('visibilitychange', copyWhileHidden))

  return async () => {
    const [copy] = await stored
    const isOwn = copy?.draftKey === key() && Date.now() - copy.copiedAt < WEEK_MS
    // On an iPhone, `tabStorage` still has the draft. It may be newer than the copy, because an upload can end
    // while the page is hidden.
    if (isOwn && !tabStorage.get(key())) tabStorage.set(key(), copy.draft)
    isRestored = true
    copyWhileHidden()
    return tabStorage.get(key())
  }
}
