import { ref, toValue, type MaybeRefOrGetter } from 'vue'
import { holdBackButton } from '../../bridge/backButton'
import { TransportFailure } from '../../http/failure'
import { startUnder } from '../../http/signalOfWait'
import { showLayer } from './layers'
import { tellUnknownEnd } from './unknownEnd'

const WAY_OUT_AFTER_MS = 3000

interface WayOut {
  text: string
  /** The phone's back button need not wait until the layer offers it. */
  isOpenAtOnce?: boolean
  onTaken: () => void
}

/** Rejects as cancelled once the user has taken the way out, whatever becomes of `work`. */
async function behindLayer<T>(
  work: () => Promise<T>,
  message: MaybeRefOrGetter<string> | undefined,
  { text, isOpenAtOnce = false, onTaken }: WayOut,
): Promise<T> {
  let onLeave = () => {}
  const left = new Promise<never>((_, reject) => {
    onLeave = () => {
      reject(new TransportFailure('cancelled', 'The user no longer waits'))
      onTaken()
    }
  })
  const isLong = ref(false)
  const timer = setTimeout(() => (isLong.value = true), WAY_OUT_AFTER_MS)
  const hide = showLayer(() => ({
    message: toValue(message),
    wayOut: isLong.value ? text : undefined,
    onLeave,
  }))
  const release = holdBackButton(() => (isOpenAtOnce || isLong.value) && onLeave(), { isCover: true })
  try {
    return await Promise.race([work(), left])
  } finally {
    clearTimeout(timer)
    release()
    hide()
  }
}

/**
 * Covers the page while something is read. The user can cancel: this then rejects with what `isCancelled` knows and
 * nobody shows, and the requests that `work` has sent at once end. What the answer changes comes after this, not in
 * `work`: that may end when the user has long gone on.
 */
export async function whileLoading<T>(
  work: (signal: AbortSignal) => Promise<T>,
  message?: MaybeRefOrGetter<string>,
): Promise<T> {
  const reading = new AbortController()
  const start = () => startUnder(reading.signal, () => work(reading.signal))
  return behindLayer(start, message, {
    text: '取消',
    isOpenAtOnce: true,
    onTaken: () => reading.abort(),
  })
}

/**
 * Covers the page while something is changed on the server. That can't be taken back: whoever stops waiting is told that
 * the end is unknown, and this rejects like a cancelled `whileLoading`. What is typed stays, for another try.
 */
export const whileSending = <T>(work: () => Promise<T>, message?: MaybeRefOrGetter<string>): Promise<T> =>
  behindLayer(work, message, { text: '不再等待', onTaken: () => tellUnknownEnd() })
