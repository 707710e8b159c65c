import { onScopeDispose, ref, shallowRef, watch } from 'vue'

const ROW_TIME_MS = 2000
export const SLIDE_MS = 500

/**
 * Every two seconds, moves all rows up by one, and the first row to the end. When `rows` changes, the new
 * rows start from the top. If `rows` becomes empty, the old rows stay visible and stop moving.
 */
export function useRotatingRows<Row>(rows: () => readonly Row[]) {
  const shown = shallowRef<readonly Row[]>([])
  /** True while the rows are moving up. */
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
