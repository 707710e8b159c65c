import scenes from '@simulator/data/scenes/extremes'
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import '@/common/theme/base.css'
import BusinessFlow from '@/quorixMobile/scene/viewer/BusinessFlow.vue'
import { pause } from '../forms/timing'

const FRAMES = 60
const nextTask = () => scheduler.postTask(() => {}, { priority: 'user-blocking' })

const press = (type: string, at: number, on: EventTarget = document) =>
  on.dispatchEvent(
    new MouseEvent(type, { clientX: at, clientY: at, buttons: 1, bubbles: true, cancelable: true }),
  )

/**
 * Returns the average time from a movement of the mouse to the end of the frame that shows the node at its
 * new position.
 */
async function timeDragging(node: HTMLElement) {
  press('mousedown', 0, node)
  let total = 0
  for (let frame = 1; frame <= FRAMES; frame++) {
    await new Promise(requestAnimationFrame)
    const before = node.style.transform
    const start = performance.now()
    press('mousemove', 4 * Math.min(frame, FRAMES - frame))
    await nextTask()
    total += performance.now() - start
    if (node.style.transform === before) throw new Error('The node did not move.')
  }
  press('mouseup', 0)
  return total / FRAMES
}

/**
 * Opens a scene in the desktop's viewer, with three records in each menu, and measures how long it takes to
 * drag a node.
 */
async function timeScene(sceneId: string) {
  const drawing = structuredClone(scenes.find(({ erpSceneId }) => erpSceneId === sceneId)?.drawing)
  if (!drawing) throw new Error('There is no such scene.')
  for (const node of drawing.layoutNodeList)
    node.businessList = ['方案', '报价', '验收'].map((keywordValue, index) => ({
      id: `${node.id}${index}`,
      menuId: node.menuId ?? '',
      keywordValue,
    }))
  createApp(BusinessFlow, { erpSceneJson: drawing }).use(createPinia()).mount('#app')
  await pause(1000)
  document.querySelector<HTMLElement>('[title="解锁节点移动缩放"]')?.click()
  await pause(100)
  const node = document.querySelectorAll<HTMLElement>('.scene-place')[7]
  if (!node) throw new Error('The scene is empty.')
  // The first run is not counted, because the browser is still compiling the code.
  await timeDragging(node)
  return timeDragging(node)
}

declare global {
  interface Window {
    timeScene: typeof timeScene
  }
}

window.timeScene = timeScene
