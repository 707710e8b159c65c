import { ref, watch, type Ref } from 'vue'

/**
 * The subtitles that a video contains. `next` selects the next language, and after the last language turns
 * the subtitles off.
 */
export function useSubtitles(element: () => HTMLVideoElement | null): {
  name: Ref<string | undefined>
  next: () => void
} {
  /** The selected language. Empty if the subtitles are off, and undefined if the video has none. */
  const name = ref<string>()
  const tracks = () => Array.from(element()?.textTracks ?? []).filter(({ kind }) => kind === 'subtitles')
  const shownIndex = () => tracks().findIndex(({ mode }) => mode === 'showing')

  function read() {
    const shown = tracks()[shownIndex()]
    if (shown) name.value = shown.label || '字幕'
    else name.value = tracks().length ? '' : undefined
  }

  function next() {
    const wanted = shownIndex() + 1
    tracks().forEach((track, index) => (track.mode = index === wanted ? 'showing' : 'disabled'))
    read()
  }

  watch(
    () => element()?.textTracks,
    (list, _, onCleanup) => {
      const events = ['addtrack', 'removetrack', 'change']
      for (const event of events) list?.addEventListener(event, read)
      onCleanup(() => events.forEach((event) => list?.removeEventListener(event, read)))
      read()
    },
    { immediate: true },
  )

  return { name, next }
}
