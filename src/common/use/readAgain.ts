// When a page reloads its data, the parts of the page that load data of their own must reload it, too. The
// page calls `provideReadAgain`, and each of these parts calls `useReadAgain`.
import { inject, provide, ref, watch, type InjectionKey, type Ref } from 'vue'

const READINGS: InjectionKey<Readonly<Ref<number>>> = Symbol('readings')

/**
 * Returns a function that the page calls when it reloads its data. All parts of the page that have called
 * `useReadAgain` then reload their data, too.
 */
export function provideReadAgain(): () => void {
  const readings = ref(0)
  provide(READINGS, readings)
  return () => void readings.value++
}

/**
 * Calls `read` whenever the page around this component reloads its data. `read` should keep the old data
 * visible while it is loading, and after a failure.
 */
export function useReadAgain(read: () => unknown): void {
  const readings = inject(READINGS, undefined)
  if (readings) watch(readings, () => void read())
}
