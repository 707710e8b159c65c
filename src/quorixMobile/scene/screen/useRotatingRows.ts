import { onScopeDispose, ref, shallowRef, watch } from 'vue'

const ROW_TIME_MS = 2000
export const SLIDE_MS = 500

/**
 * Rows that move up by one every two seconds, the first to the end. New rows start from the top; with none, those that
 * are shown stand still.
 */
export function useRotatingRows<Row>(rows: () => readonly Row[]) {
  const shown = shallowRef<readonly Row[]>([])
  /** The rows are sliding up by one. */
  const isMoving = ref(false)
  let interval: ReturnType<typeof setInterval> | undefined
  let slide: ReturnType<typeof setTimeout> | undefined

  function stop() {
    clearInterval(interval)
    clearTimeout(slide)
    isMoving.value = false
  }

  function moveOn() {
    if (document.hidden) return
    isMoving.value = true
    slide = setTimeout(() => {
      const [first, ...others] = shown.value
      if (first !== undefined) shown.value = [...others, first]
      isMoving.value = false
    }, SLIDE_MS)
  }

  watch(
    rows,
    (stored) => {
      stop()
      if (!stored.length) return
      shown.value = stored
      interval = setInterval(moveOn, ROW_TIME_MS)
    },
    { immediate: true },
  )
  onScopeDispose(stop)

  return { shown, isMoving }
}
