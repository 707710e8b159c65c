import { ref } from 'vue'
import { useReadAgain } from '@/common/use/readAgain'

/**
 * Loads a broken picture again whenever the page is reloaded, because a home page can stay open for days.
 * When a picture has failed to load, the component stores its address in the returned ref. When the picture
 * has loaded after all, the ref is cleared, and the component shows the picture.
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
