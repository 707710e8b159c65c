import { computed, ref, watch, type Ref } from 'vue'
import { $erd } from '@/quorixMobile/foundation/layout/sizeWatcher'

/** Rotates the picture of a video in steps of 90 degrees. */
export function useRotation(element: Readonly<Ref<HTMLVideoElement | null>>) {
  const quarters = ref(0)
  const isFitted = ref(false)
  const scale = ref(1)
  const shrinks = computed(() => isFitted.value && quarters.value % 2 !== 0)

  function measure() {
    const { offsetWidth = 0, offsetHeight = 0, videoWidth = 0, videoHeight = 0 } = element.value ?? {}
    const [width, height] = [videoWidth || offsetWidth, videoHeight || offsetHeight]
    const upright = Math.min(offsetWidth / width, offsetHeight / height)
    const turned = Math.min(offsetWidth / height, offsetHeight / width)
    scale.value = turned / upright || 1
  }

  watch(shrinks, (measures, _, onCleanup) => {
    const video = element.value
    if (!measures || !video) return
    $erd.listenTo(video, measure)
    onCleanup(() => $erd.removeListener(video, measure))
  })

  return {
    transform: computed(() =>
      quarters.value
        ? `rotate(${quarters.value * 90}deg) scale(${shrinks.value ? scale.value : 1})`
        : undefined,
    ),
    rotate(this: void, clockwise = false, innerRotate = false, times = 1) {
      quarters.value = (quarters.value + (clockwise ? times : -times)) % 4
      isFitted.value = innerRotate
    },
  }
}
