import { DOUBLE_TAP_MS, SHIELD, shield } from './ignoreSecondTap'

/** How far apart the halves of a double tap land, in px. */
const REACH = 24
/** How far a finger may slide and still tap, in px. */
const TAP_SLOP = 10

const CONTROL = 'button, a, label, [role=button], [role=checkbox], [role=radio], [role=switch], [role=tab]'
const STATES = ['aria-label', 'aria-checked', 'aria-pressed', 'aria-expanded']
/** Its entries move under the finger on purpose. */
const WHEEL = '.van-picker-column'

/** A press on one of the covers counts for nothing, not even as one beside a box that is open. */
export const isOnShield = ({ target }: Event) => target instanceof Element && target.className === SHIELD

interface Spot {
  x: number
  y: number
}

/** The control at a spot, and what it says. Numbers in it may run on, as in a count-down. */
function lookAt({ x, y }: Spot) {
  const element = document.elementFromPoint(x, y)
  const control = element?.closest(WHEEL) ?? element?.closest(CONTROL)
  const text = control?.textContent.replace(/\d+/g, '')
  return {
    element: control ?? element,
    says: [text, ...STATES.map((state) => control?.getAttribute(state))].join(),
  }
}

type Press = Spot & { time: number; seen: ReturnType<typeof lookAt> }
let last: Press | undefined

const isNear = (one: Spot, other: Spot) =>
  Math.max(Math.abs(one.x - other.x), Math.abs(one.y - other.y)) < REACH

function hasChanged(press: Press): boolean {
  const now = lookAt(press)
  return now.element !== press.seen.element || now.says !== press.seen.says
}

function coverSpot({ x, y }: Spot) {
  shield(`top: ${y - REACH}px; left: ${x - REACH}px; width: ${2 * REACH}px; height: ${2 * REACH}px`)
}

/** For a control that stays as it is, but whose second tap would undo or repeat what the first has done. */
export function shieldThisTap(): void {
  if (last && performance.now() - last.time < DOUBLE_TAP_MS) coverSpot(last)
}

/** Whether a press has to do with the last tap, which has replaced what lay there. */
function landsOnNews(spot: Spot, time: number): boolean {
  const isSecond = last && time - last.time < DOUBLE_TAP_MS && isNear(last, spot)
  if (!last || !isSecond || !hasChanged(last)) return false
  coverSpot(last)
  return true
}

/** Covers the spot as soon as something else lies there, for as long as a second tap may follow. */
function follow(press: Press) {
  if (press !== last || performance.now() - press.time >= DOUBLE_TAP_MS) return
  if (hasChanged(press)) coverSpot(press)
  else requestAnimationFrame(() => follow(press))
}

/** A touch is followed by a press of the mouse, and what has changed in between counts too. */
function onMouseDown(press: MouseEvent) {
  if (!isOnShield(press)) landsOnNews({ x: press.clientX, y: press.clientY }, press.timeStamp)
}

/** Where the finger went down. */
let start: Spot | undefined
const spotOf = (touch?: Touch) => touch && { x: touch.clientX, y: touch.clientY }

/** Only here is a tap told from the beginning of a swipe, which must find what it scrolls. */
function onTouchEnd(touch: TouchEvent) {
  const end = spotOf(touch.changedTouches?.[0])
  if (!start || !end || Math.hypot(end.x - start.x, end.y - start.y) >= TAP_SLOP) last = undefined
  else if (!isOnShield(touch) && !landsOnNews(end, touch.timeStamp))
    follow((last = { ...end, time: touch.timeStamp, seen: lookAt(end) }))
}

/**
 * Started once in every module. A tap may replace what lies under the finger: by the next row, another page, a button
 * that says the opposite. The second half of a double tap was meant for the old thing, and lands on an unseen cover.
 * Whatever stays as it was can be tapped as fast as one likes, and a mouse is no finger.
 *
 * A control that passes to another subject but says the same needs a `key`. Where rows are known by their position, the
 * one that removes a row calls `shieldThisTap`.
 */
export function watchTaps(): void {
  const options = { capture: true, passive: true }
  addEventListener('touchstart', ({ touches }) => (start = spotOf(touches?.[0])), options)
  addEventListener('touchend', onTouchEnd, options)
  addEventListener('mousedown', onMouseDown, options)
}
