import { ref, type Ref } from 'vue'
import { useReadAgain } from '@/common/use/readAgain'

/**
 * Tries to load a broken picture again whenever the page reloads its data. Otherwise the picture could stay
 * broken for days, because a home page can stay open that long.
 * Store the address of the broken picture in the returned ref. The ref is cleared as soon as the picture can
 * be loaded.
 */
export function useBrokenUrlRetry(): Ref<string | undefined> {
  const lost = ref<string>()
  useReadAgain(() => {
    if (!lost.value) return
    const picture = new Image()
    picture.onload = () => (lost.value = undefined)
    picture.src = lost.value
  })
  return lost
}
