import { computed, type Ref } from 'vue'
import type { Box } from '../../core/edges'
import { heightCoveredAtTop } from '../../core/viewport'
import type { SceneHolder } from '../../state/useScene'

interface Settings {
  holder: SceneHolder
  isPhone: boolean
  /** The box around the nodes of the fixed layer. */
  fixedNodesBox: Readonly<Ref<Box | undefined>>
  /** The part of the canvas that is on the screen. */
  visiblePart: Readonly<Ref<Box | undefined>>
}

/**
 * Returns the height at the top of the canvas that the fixed layer covers. On a phone, this layer contains the buttons that
 * open a view. They would hide the first nodes of a diagram that starts at the top. On the desktop, returns 0.
 */
export const useCoveredHeight = ({ holder, isPhone, fixedNodesBox, visiblePart }: Settings) =>
  computed(() => {
    const [box, visible] = [fixedNodesBox.value, visiblePart.value]
    // A layer without nodes has a box, too, so the number of nodes is also checked.
    if (!isPhone || !box || !visible || !holder.fixed.value.layoutNodeList.length) return 0
    return heightCoveredAtTop({ ...box, y: box.y - visible.y }, visible)
  })
