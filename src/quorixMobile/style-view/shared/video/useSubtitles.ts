import { ref, watch, type Ref } from 'vue'

/** The subtitles that a video brings along. A tap goes on to the next language, and after the last to none. */
export function useSubtitles(element: () => HTMLVideoElement | null): {
  name: Ref<string | undefined>
  next: () => void
} {
  /** The language that is shown; an empty text for none, and nothing where the video has no subtitles. */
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
