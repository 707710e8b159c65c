import { ref } from 'vue'
import { useReadAgain } from '@/common/use/readAgain'

/**
 * Tries to load a broken picture again whenever the page is reloaded, because a home page can stay open for
 * days. When a picture cannot be loaded, the component stores its address in the returned ref. When the
 * picture has loaded after all, this function clears the ref, and the component shows the picture.
 */
export function useFailedPictureRetry() {
  const lost = ref<string>()
  useReadAgain(() => {
    if (!lost.value) return
    const picture = new Image()
    picture.onload = () => (lost.value = undefined)
    picture.src = lost.value
  })
  return lost
}
