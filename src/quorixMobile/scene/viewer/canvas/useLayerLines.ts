import { computed, type ComputedRef } from 'vue'
import { drawLine, type Box, type DrawnLine } from '../../core/edges'
import type { SceneLine } from '../../core/scene'

/** A line with a missing end is kept in the scene, but cannot be drawn. */
export interface LineOnLayer {
  line: SceneLine
  drawn: ComputedRef<DrawnLine | undefined>
  /** One of its nodes is dragged. */
  isMoving: ComputedRef<boolean>
}

/**
 * Each line follows its own two boxes, and is drawn again only for another way: neither a dragged node nor a change of
 * the scene's other parts draws them all.
 */
export function useLayerLines(
  lines: () => SceneLine[],
  connector: () => string,
  boxOf: (nodeId: string) => Box | undefined,
  isDragged: (nodeId: string) => boolean,
) {
  const known = new WeakMap<SceneLine, LineOnLayer>()

  function onLayer(line: SceneLine): LineOnLayer {
    const drawn = computed<DrawnLine | undefined>((before) => {
      const [from, to] = [boxOf(line.source), boxOf(line.target)]
      const now = from && to && drawLine(line, from, to, connector())
      return now?.path === before?.path ? before : now
    })
    const isMoving = computed(() => isDragged(line.source) || isDragged(line.target))
    return { line, drawn, isMoving }
  }

  return computed(() =>
    lines().map((line) => {
      const placed = known.get(line) ?? onLayer(line)
      known.set(line, placed)
      return placed
    }),
  )
}
