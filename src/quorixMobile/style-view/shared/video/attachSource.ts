import type Hls from 'hls.js'
import type { PlayerSettings } from './playerSettings'

/** A live address often has no ending at all. */
export function isPlaylist(url: string, isLive?: boolean): boolean {
  const { pathname } = new URL(url)
  return /\.m3u8$/i.test(pathname) || (!!isLive && !/\.(mp4|webm|mov)$/i.test(pathname))
}

/** Gives a video element its address. Gives back what takes it away again, with all that is being fetched. */
export function attachSource(
  video: HTMLVideoElement,
  url: string,
  { isLive, videoInit, autoplay }: PlayerSettings,
  onFailure: () => void,
) {
  let stream: Hls | undefined
  let isDetached = false
  const startStream = () => stream?.startLoad()

  async function attachStream() {
    // The full build: the light one reads no subtitles.
    const { default: Hls } = await import('hls.js')
    if (isDetached) return
    if (!Hls.isSupported()) return void (video.src = url)
    const wasPlaying = !video.paused
    const loadsAtOnce = !!(videoInit || autoplay || wasPlaying)
    stream = new Hls({ autoStartLoad: loadsAtOnce })
    stream.on(Hls.Events.ERROR, (_, { fatal }) => fatal && onFailure())
    stream.on(Hls.Events.MANIFEST_PARSED, () => {
      if (loadsAtOnce) return
      if (video.paused) video.addEventListener('play', startStream, { once: true })
      else startStream()
    })
    stream.loadSource(url)
    stream.attachMedia(video)
    // A new source pauses the element, and the user has tapped while the code was on its way.
    if (wasPlaying) video.play().catch(() => {})
  }

  // An iPhone has no media sources, and reads playlists itself.
  if (isPlaylist(url, isLive) && 'MediaSource' in window)
    attachStream().catch(() => isDetached || onFailure())
  else video.src = url

  return () => {
    isDetached = true
    video.removeEventListener('play', startStream)
    stream?.destroy()
    video.removeAttribute('src')
    video.load()
  }
}
