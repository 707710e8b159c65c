import { computed, type ComputedRef } from 'vue'
import { drawLine, type Box, type DrawnLine } from '../../core/edges'
import type { SceneLine } from '../../core/scene'

/** A line with a missing end is kept in the scene, but cannot be drawn. */
export interface LineOnLayer {
  line: SceneLine
  drawn: ComputedRef<DrawnLine | undefined>
}

/** Each line follows its own two boxes, so that a dragged node draws no line but its own again. */
export const useLayerLines = (
  lines: () => SceneLine[],
  connector: () => string,
  boxOf: (nodeId: string) => Box | undefined,
) =>
  computed<LineOnLayer[]>(() =>
    lines().map((line) => ({
      line,
      drawn: computed(() => {
        const [from, to] = [boxOf(line.source), boxOf(line.target)]
        return from && to && drawLine(line, from, to, connector())
      }),
    })),
  )
