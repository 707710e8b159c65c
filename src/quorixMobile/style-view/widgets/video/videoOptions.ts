import { isRecord } from '@/common/json'
import type { ObjectParam, StyleOptions } from '../../core/types'
import { valueAtPath } from '../../core/valueAtPath'
import { asIs, isSet } from '../../shared/box/boxStyles'
import type { VideoPlayerProps } from '../../shared/video/playerSettings'

export interface VideoOptions extends StyleOptions {
  url?: string
  /** Also stands in where a data source or the page parameters have none. */
  cover?: string
  /** Paths in the data source's answer. */
  remoteDataKey?: string
  remoteCoverDataKey?: string
  /** Keys of the page parameters. */
  dynamiDataKey?: string
  dynamiCoverDataKey?: string
}

export function videoOf(options: VideoOptions, answer: unknown, params?: ObjectParam | null) {
  const answered = (path?: string) => path && valueAtPath(answer, path)
  const given = (key?: string) => key && params?.[key]
  const bySource: Record<string, unknown[] | undefined> = {
    1: [options.url],
    2: [answered(options.remoteDataKey), answered(options.remoteCoverDataKey)],
    6: [given(options.dynamiDataKey), given(options.dynamiCoverDataKey)],
  }
  const [url, cover] = bySource[asIs(options.initDataType) ?? ''] ?? []
  return { url: asIs(url), poster: asIs(cover) ?? options.cover }
}

// prettier-ignore
const SWITCHES = [
  'isLive', 'autoplay', 'controls', 'loop', 'playsinline', 'fluid', 'videoInit',
  'rotateFullscreen', 'download', 'cssFullscreen', 'closeVideoClick', 'closeInactive',
]
const NUMBERS = ['volume', 'defaultPlaybackRate', 'lastPlayTime', 'lastPlayTimeHideDelay']

const listOf = (stored: unknown): unknown[] => (Array.isArray(stored) ? stored : [])

/** The designer stores numbers as texts too, and an empty text for what is not set. */
export function playerSettingsOf(options: VideoOptions): VideoPlayerProps {
  const read = (names: string[], as: (stored: unknown) => unknown) =>
    Object.fromEntries(names.filter((name) => isSet(options[name])).map((name) => [name, as(options[name])]))
  const rotation = isRecord(options.rotate) ? options.rotate : {}
  return {
    ...read(SWITCHES, Boolean),
    ...read(NUMBERS, Number),
    ...read(['fitVideoSize', 'errorTips'], String),
    playbackRate: listOf(options.playbackRate).map(Number),
    ignores: listOf(options.ignores).map(String),
    rotateShow: !!options.rotate,
    innerRotate: !!rotation.innerRotate,
    clockwise: !!rotation.clockwise,
  }
}
