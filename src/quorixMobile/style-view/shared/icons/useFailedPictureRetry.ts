import { ref } from 'vue'
import { useReadAgain } from '@/common/use/readAgain'

/**
 * Returns a ref in which a component stores the address of a picture that has failed to load. The picture is
 * then loaded again in the background whenever the page is reloaded, because a home page can stay open for
 * days. If that succeeds, the ref is cleared, and the component shows the picture.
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
