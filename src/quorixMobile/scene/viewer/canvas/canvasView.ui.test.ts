import { expect, test } from 'vitest'
import { nextTick, ref, shallowRef } from 'vue'
import { useScene } from '../../state/useScene'
import { useCanvasView } from './useCanvasView'

test('a diagram that the user has edited moves back if the page gets so narrow that it is out of sight', async () => {
  const holder = useScene({ diagram: {} })
  const canvas = shallowRef({ width: 1200, height: 600 })
  const nodesBox = shallowRef({ x: 0, y: 0, width: 600, height: 300 })
  const { viewport } = useCanvasView(holder, {
    nodesBox,
    canvas,
    coveredHeight: ref(0),
    isAlwaysCentred: false,
    scrollToPart: () => {},
  })
  nodesBox.value = { ...nodesBox.value }
  await nextTick()
  expect(viewport.value.left).toBe(300)

  holder.edit((scene) => scene)
  canvas.value = { ...canvas.value, width: 400 }
  await nextTick()
  expect(viewport.value.left).toBe(300)
  canvas.value = { ...canvas.value, width: 200 }
  await nextTick()
  expect(viewport.value.left).toBeLessThan(200)
})
