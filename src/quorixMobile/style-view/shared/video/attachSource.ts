import type Hls from 'hls.js'
import type { PlayerSettings } from './playerSettings'

/**
 * True if an address leads to a playlist (a stream). This includes the address of a live video, which often
 * has no file extension.
 */
export function isPlaylist(url: string, isLive?: boolean): boolean {
  const { pathname } = new URL(url)
  return /\.m3u8$/i.test(pathname) || (!!isLive && !/\.(mp4|webm|mov)$/i.test(pathname))
}

/**
 * Loads a video into the element. Returns a function that removes the video again and cancels its downloads.
 */
export function attachSource(
  video: HTMLVideoElement,
  url: string,
  { isLive, videoInit, autoplay }: PlayerSettings,
  onFailure: () => void,
): () => void {
  let stream: Hls | undefined
  let isDetached = false
  const startStream = () => stream?.startLoad()

  async function attachStream() {
    // This is the full version of hls.js, because the light version does not support subtitles.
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
    // The user may have started the video while this code was loading. The new source pauses the video, so it
    // is started again.
    if (wasPlaying) video.play().catch(() => {})
  }

  // An iPhone does not support `MediaSource`, but it can play playlists without hls.js. This was not tested on
  // a real iPhone.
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
