import { onScopeDispose } from 'vue'
import { tabStorage } from '@/common/session/tabStorage'
import { readStored, replaceStored } from '@/common/use/changeStored'

const DAY_MS = 24 * 60 * 60_000

interface Copy {
  draft: string
  copiedAt: number
}

/**
 * Keeps the draft in `tabStorage` if Android ends this page while the user is in another app. The native app
 * then opens the page in a new web view, whose `tabStorage` is empty. So while the page is hidden, the native
 * app stores a copy of the draft.
 * Returns a function that puts this copy back into `tabStorage`. Nothing is copied before it has been called.
 */
export function useDraftCopy(key: () => string): () => Promise<void> {
  let isRestored = false

  function copyWhileHidden() {
    if (!isRestored) return
    const draft = document.hidden && tabStorage.get(key())
    const copies: Copy[] = draft ? [{ draft, copiedAt: Date.now() }] : []
    replaceStored(key(), copies).catch(() => {})
  }
  document.addEventListener('visibilitychange', copyWhileHidden)
  onScopeDispose(() => document.removeEventListener('visibilitychange', copyWhileHidden))

  return async () => {
    const [copy] = await readStored<Copy>(key()).catch(() => [])
    // The copy contains personal data, so an old one is deleted.
    if (copy && Date.now() - copy.copiedAt < DAY_MS) tabStorage.set(key(), copy.draft)
    isRestored = true
    copyWhileHidden()
  }
}
