// A page that is read again while it is on the screen, as on the user's return. Its parts that load their own data
// hear of that here.
import { inject, provide, ref, watch, type InjectionKey, type Ref } from 'vue'

const READINGS: InjectionKey<Readonly<Ref<number>>> = Symbol('readings')

/** Gives what tells all parts below the caller. */
export function provideReadAgain(): () => void {
  const readings = ref(0)
  provide(READINGS, readings)
  return () => void readings.value++
}

/** `read` leaves what is on the screen until its answer has come, and after a failure. */
export function useReadAgain(read: () => unknown): void {
  const readings = inject(READINGS, undefined)
  if (readings) watch(readings, () => void read())
}
