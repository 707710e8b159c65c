import { expect, test } from 'vitest'
import { nextTick, ref, shallowRef } from 'vue'
import { useScene } from '../../state/useScene'
import { useCanvasView } from './useCanvasView'

test('a diagram that is out of sight moves back if the page gets narrower, but not while the user types a width', async () => {
  const holder = useScene({ diagram: {} })
  const canvas = shallowRef({ width: 1200, height: 600 })
  const layout = shallowRef({ x: 0, y: 0, width: 600, height: 300 })
  const { viewport } = useCanvasView(holder, {
    layout,
    canvas,
    coveredHeight: ref(0),
    isAlwaysCentred: false,
    scrollToPart: () => {},
  })
  layout.value = { ...layout.value }
  await nextTick()
  const before = viewport.value
  expect(before.left).toBe(300)
  for (const width of [1, 19, 192, 1920]) {
    holder.edit((scene) => ({ ...scene, options: { ...scene.options, width } }))
    canvas.value = { ...canvas.value, width }
    await nextTick()
  }
  expect(viewport.value).toEqual(before)

  canvas.value = { ...canvas.value, width: 200 }
  await nextTick()
  expect(viewport.value.left).toBeLessThan(200)
})
