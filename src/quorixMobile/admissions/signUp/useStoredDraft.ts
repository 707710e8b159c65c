import { onScopeDispose } from 'vue'
import { readJsonRecord } from '@/common/json'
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
 * Stores the unsaved sign-up while the page is open. If the user looks something up in another app, the phone may end
 * the process of this page. The native app then loads the page again, and the form gets the unsaved sign-up back.
 * On an iPhone, `tabStorage` still has it then. Android opens the page in a new web view, whose `tabStorage` is empty.
 * So while the page is hidden, the native app stores a copy.
 */
export function useStoredDraft<Draft extends object>(key: () => string) {
  // The copy is requested as early as possible. If the native app does not respond, the form waits for some seconds.
  const copies = readStored<Copy>(STORAGE_KEY).catch(() => [])
  let isLoaded = false

  /** Stores a copy while the page is hidden, and deletes it when the page is visible again. */
  function updateCopy() {
    // Until the draft has been loaded, the copy may be the only one.
    if (!isLoaded) return
    const draft = document.hidden && tabStorage.get(key())
    const copy: Copy[] = draft ? [{ draftKey: key(), draft, copiedAt: Date.now() }] : []
    replaceStored(STORAGE_KEY, copy).catch(() => {})
  }
  document.addEventListener('visibilitychange', updateCopy)
  onScopeDispose(() => document.removeEventListener('visibilitychange', updateCopy))

  return {
    /** Returns the stored draft, if there is one. Must be called before `store`. */
    async load(): Promise<Draft | undefined> {
      const [copy] = await copies
      const isOwn = copy?.draftKey === key() && Date.now() - copy.copiedAt < WEEK_MS
      // The draft in `tabStorage` may be newer than the copy, because an upload can end while the page is hidden.
      if (isOwn && !tabStorage.get(key())) tabStorage.set(key(), copy.draft)
      isLoaded = true
      updateCopy()
      return readJsonRecord<Draft>(tabStorage.get(key()))
    },
    store: (draft: Draft) => tabStorage.set(key(), JSON.stringify(draft)),
    remove: () => tabStorage.remove(key()),
    /** Returns whether `tabStorage` has a draft. */
    isStored: () => Boolean(tabStorage.get(key())),
  }
}
