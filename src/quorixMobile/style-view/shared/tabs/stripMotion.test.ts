import { expect, test } from 'vitest'
import { centredOn, moveFollowTouch, flicked, glided, hasStopped, type Glide } from './stripMotion'

const size = { viewAreaWidth: 375, offsetX: 600 }

test.each([
  ['inside the range', -100, -10, -110],
  ['past the start', 0, 10, 1.33],
  ['further past the start', 125, 10, 126],
  ['back from past the start', 20, -10, 10],
  ['past the end', -600, -10, -601.33],
  ['back from past the end', -620, 10, -610],
])(
  'the tabs follow the finger, but more slowly past the first or last tab: %s',
  (_, offset, delta, expected) => {
    expect(moveFollowTouch(offset, delta, size, 50)).toBeCloseTo(expected)
  },
)

test.each([
  [0, size, 0],
  [400, size, -250],
  [900, size, -600],
  [300, { viewAreaWidth: 375, offsetX: 0 }, 0],
])(
  'the selected tab is centred unless this would leave empty space (tab at %d px)',
  (left, strip, expected) => {
    expect(centredOn({ left, width: 75 }, strip)).toBe(expected)
  },
)

function glideToRest(start: Glide) {
  let [glide, frames] = [start, 0]
  for (; !hasStopped(glide) && frames < 1000; frames++) glide = glided(glide, 16, size, 10)
  return { offset: glide.offset, ms: frames * 16 }
}

test.each([-1, 1])('the tabs stop within a second after a quick swipe (%d)', (way) => {
  const inside = glideToRest(flicked(-300, { delta: way * 16, ms: 16 }, 1000))
  expect(inside.ms).toBeLessThanOrEqual(1008)
  expect(inside.offset).toBeCloseTo(-300 + way * 246, 0)

  const end = way < 0 ? -600 : 0
  const past = glideToRest(flicked(end - way * 5, { delta: way * 16, ms: 0 }, 1000))
  expect(past.ms).toBeLessThan(160)
  expect((past.offset - end) * way).toBeGreaterThan(0)
})
