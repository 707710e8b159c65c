import type { StyleValue } from 'vue'

export interface PlayerSettings {
  /** Only http and https are played. */
  url?: string
  poster?: string
  /** A stream without an end: no progress, no speeds. */
  isLive?: boolean
  width?: string
  height?: string
  autoplay?: boolean
  playsinline?: boolean
  loop?: boolean
  /** The height follows the picture, as with `fitVideoSize` "fixWidth". With "fixHeight" the width does. */
  fluid?: boolean
  fitVideoSize?: string
  /** The video is fetched before it is played, and shows its first frame. */
  videoInit?: boolean
  /** From 0 to 1. */
  volume?: number
  /** The speeds on offer. */
  playbackRate?: number[]
  defaultPlaybackRate?: number
  /** The second at which it begins, and for how many seconds it says so. */
  lastPlayTime?: number
  lastPlayTimeHideDelay?: number
  rotateShow?: boolean
  /** A turned picture shrinks to fit the player; otherwise it keeps its size. */
  innerRotate?: boolean
  clockwise?: boolean
  /** The full screen lies on its side. */
  rotateFullscreen?: boolean
  /** Offers to cover the web page, beside the device's full screen. */
  cssFullscreen?: boolean
  download?: boolean
  /** A tap on the picture neither plays nor pauses. */
  closeVideoClick?: boolean
  /** The controls stay while it plays. */
  closeInactive?: boolean
  errorTips?: string
  controls?: boolean
  /** The parts that are left out; `PlayerPart` has their names. */
  ignores?: string[]
}

export interface VideoPlayerProps extends PlayerSettings {
  playStyle?: StyleValue
  /** Laid over all other settings. */
  dynamicParams?: PlayerSettings
  /** Not read: the address tells what it is. */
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

/** "03:07", and "1:03:07" from an hour on. */
export function clockText(seconds: number): string {
  const whole = Number.isFinite(seconds) ? Math.floor(seconds) : 0
  const [hours, minutes] = [Math.floor(whole / 3600), Math.floor(whole / 60) % 60]
  const text = [minutes, whole % 60].map((part) => String(part).padStart(2, '0')).join(':')
  return hours ? `${hours}:${text}` : text
}
