import type { StyleValue } from 'vue'

export interface PlayerSettings {
  /** The address of the video. It is only played if it starts with http or https. */
  url?: string
  poster?: string
  /** If set, the video is a live stream. It has no progress bar and no playback speeds. */
  isLive?: boolean
  width?: string
  height?: string
  autoplay?: boolean
  playsinline?: boolean
  loop?: boolean
  /** If set, the height of the player depends on the shape of the video, and `fitVideoSize` is ignored. */
  fluid?: boolean
  /**
   * If "fixWidth", the height of the player is adapted to the shape of the video. If "fixHeight", the width
   * is adapted.
   */
  fitVideoSize?: string
  /** If set, the video is loaded before the user starts it, and its first frame is visible. */
  videoInit?: boolean
  /** The volume at the start, from 0 to 1. */
  volume?: number
  /** The playback speeds that the user can choose. */
  playbackRate?: number[]
  /** The playback speed at the start. */
  defaultPlaybackRate?: number
  /** The second at which the video starts, because the user has stopped there last time. */
  lastPlayTime?: number
  /**
   * The number of seconds for which a note is visible. The note says that the video continues at the point
   * where the user stopped last time.
   */
  lastPlayTimeHideDelay?: number
  rotateShow?: boolean
  /** If set, a rotated picture is made smaller to fit into the player. Otherwise it keeps its size. */
  innerRotate?: boolean
  clockwise?: boolean
  /** If set, the player is rotated by 90 degrees in full screen. */
  rotateFullscreen?: boolean
  /**
   * If set, a second button lets the player cover only the web page, instead of using the device's full
   * screen.
   */
  cssFullscreen?: boolean
  /**
   * If set, there is a download button. It opens the video file in a new web view, and the user can save it
   * there if the native app allows this.
   */
  download?: boolean
  /** If set, a tap on the picture neither starts nor pauses the video. */
  closeVideoClick?: boolean
  /** If set, the controls stay visible while the video is playing. */
  closeInactive?: boolean
  errorTips?: string
  controls?: boolean
  /** The parts of the player that are hidden. `PlayerPart` lists their names. */
  ignores?: string[]
}

export interface VideoPlayerProps extends PlayerSettings {
  playStyle?: StyleValue
  /** These settings override all others. */
  dynamicParams?: PlayerSettings
  /** Ignored, because the address of the video shows its type. */
  videoType?: string
}

// prettier-ignore
export type PlayerPart =
  | 'poster' | 'start' | 'loading' | 'error'
  | 'play' | 'progress' | 'time' | 'volume' | 'playbackRate' | 'textTrack' | 'fullscreen'

export const hasPart = ({ ignores }: PlayerSettings, part: PlayerPart) => !ignores?.includes(part)

// prettier-ignore
export const PLAYER_EVENTS = [
  'ready', 'complete', 'destroy', 'error',
  'play', 'pause', 'timeupdate', 'ended', 'waiting', 'durationchange',
  'requestFullscreen', 'exitFullscreen', 'requestCssFullscreen', 'exitCssFullscreen',
  'getRotateFullscreen', 'exitRotateFullscreen',
] as const

export type PlayerEvent = (typeof PLAYER_EVENTS)[number]

/** Converts seconds to a text such as "03:07", or "1:03:07" for one hour and more. */
export function clockText(seconds: number): string {
  const whole = Number.isFinite(seconds) ? Math.floor(seconds) : 0
  const [hours, minutes] = [Math.floor(whole / 3600), Math.floor(whole / 60) % 60]
  const text = [minutes, whole % 60].map((part) => String(part).padStart(2, '0')).join(':')
  return hours ? `${hours}:${text}` : text
}
