/*
 * Draws head-and-shoulders pictures as SVG text, once, when the module loads. One template places
 * hair, skin, clothes and optional glasses on a 120 by 120 canvas, so the coordinates of the hair
 * and the glasses only fit that face. The finished pictures are stored under ids that the seeds
 * use as `photo` values.
 */
import { svg } from './svg'

const SKIN = '#f3cfb0'

/**
 * `behind` is painted before the face and `front` after it, so long hair can frame the face and
 * still cover the forehead.
 */
const hair = {
  short: { behind: '', front: 'M34 52c-5-38 57-38 52 0-3-8-5-13-9-16-10 4-24 4-34 0-4 3-6 8-9 16z' },
  parted: { behind: '', front: 'M34 54c-8-42 60-42 52 0-2-9-5-15-11-19-9 7-23 10-37 9z' },
  long: {
    behind: 'M30 54c-2-46 62-46 60 0l4 44H26z',
    front: 'M35 54c-2-38 52-38 50 0-11-3-20-9-25-17-5 8-14 14-25 17z',
  },
  bob: {
    behind: 'M29 56c-2-48 64-48 62 0 2 28-10 26-31 26S27 84 29 56z',
    front: 'M35 48c0-30 50-30 50 0-16-4-34-4-50 0z',
  },
}

const GLASSES = `<g fill="none" stroke="#444" stroke-width="1.6"><rect x="42" y="50" width="15" height="11" rx="4"/>
  <rect x="63" y="50" width="15" height="11" rx="4"/><path d="M57 55h6"/></g>`

/**
 * SVG paints later elements over earlier ones, so the order of the shapes matters. `extra` comes
 * last, which puts the glasses over the eyes.
 */
function portrait(cut: keyof typeof hair, hairColor: string, wall: string, clothes: string, extra = '') {
  const { behind, front } = hair[cut]
  return svg(
    120,
    120,
    `<rect width="120" height="120" fill="${wall}"/><path d="${behind}" fill="${hairColor}"/>
    <ellipse cx="60" cy="124" rx="44" ry="35" fill="${clothes}"/><path d="M51 76h18v14l-9 11-9-11z" fill="#e5b994"/>
    <ellipse cx="60" cy="55" rx="24" ry="28" fill="${SKIN}"/><path d="${front}" fill="${hairColor}"/>
    <g fill="#33302e"><circle cx="50" cy="56" r="2.3"/><circle cx="70" cy="56" r="2.3"/></g>
    <path d="M53 69q7 6 14 0" fill="none" stroke="#c06a5e" stroke-width="2" stroke-linecap="round"/>${extra}`,
  )
}

const silhouette = svg(
  120,
  120,
  `<rect width="120" height="120" fill="#e3e7ed"/>
  <g fill="#b4bcc8"><circle cx="60" cy="48" r="23"/><ellipse cx="60" cy="118" rx="44" ry="39"/></g>`,
)

/**
 * `photoOf` in `seeds/crowd.ts` builds ids from "man" or "woman" and a number from 1 to 4, so both
 * series need all four entries.
 */
export const portraits = {
  'portrait-none': silhouette,
  'portrait-man-1': portrait('short', '#2b2826', '#dce9f8', '#35507a'),
  'portrait-man-2': portrait('parted', '#33302e', '#e3f1e4', '#4b5563', GLASSES),
  'portrait-man-3': portrait('parted', '#47352a', '#fcebd5', '#2f7d6b'),
  'portrait-man-4': portrait('short', '#8a8d91', '#e8e6f6', '#27303f', GLASSES),
  'portrait-woman-1': portrait('long', '#2b2826', '#fde6e6', '#c8553d'),
  'portrait-woman-2': portrait('bob', '#4d3325', '#e0f2f4', '#e0a030'),
  'portrait-woman-3': portrait('long', '#5e3d2a', '#f1e8f8', '#4a6fa5', GLASSES),
  'portrait-woman-4': portrait('bob', '#2b2826', '#f6f1dc', '#7a5ca5'),
}
