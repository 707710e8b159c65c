// A page may reload its data while it is visible, for example when the user returns to it. With these
// functions, the parts of the page that load data of their own reload it, too.
import { inject, provide, ref, watch, type InjectionKey, type Ref } from 'vue'

const READINGS: InjectionKey<Readonly<Ref<number>>> = Symbol('readings')

/**
 * For the page. Returns a function that tells all parts inside the page to reload their data, if they have
 * called `useReadAgain`.
 */
export function provideReadAgain(): () => void {
  const readings = ref(0)
  provide(READINGS, readings)
  return () => void readings.value++
}

/**
 * For a part of a page that loads data of its own. Calls `read` whenever the page reloads its data. `read`
 * should keep the old data visible while it is loading, and after a failure.
 */
export function useReadAgain(read: () => unknown): void {
  const readings = inject(READINGS, undefined)
  if (readings) watch(readings, () => void read())
}
