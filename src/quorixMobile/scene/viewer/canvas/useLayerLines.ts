import { computed, type ComputedRef } from 'vue'
import { drawLine, type Box, type DrawnLine } from '../../core/edges'
import type { SceneLine } from '../../core/scene'

/** A line with a missing end is kept in the scene, but cannot be drawn. */
export interface LineOnLayer {
  line: SceneLine
  drawn: ComputedRef<DrawnLine | undefined>
}

const isSameBox = (one: Box | undefined, other: Box | undefined) =>
  one === other ||
  (!!one &&
    !!other &&
    (['x', 'y', 'width', 'height'] as const).every((measure) => one[measure] === other[measure]))

/** What it gives stays the same object as long as `isSame` says so, and nothing that follows it works again. */
const steady = <Value>(read: () => Value, isSame: (held: Value, read: Value) => boolean) =>
  computed<Value>((held) => {
    const now = read()
    return held !== undefined && isSame(held, now) ? held : now
  })

/** Each line follows its own two boxes. Typing into a node draws no line again, and dragging one only its own. */
export function useLayerLines(
  lines: () => SceneLine[],
  connector: () => string,
  boxOf: (nodeId: string) => Box | undefined,
) {
  const kept = steady(
    lines,
    (held, now) => held.length === now.length && held.every((line, index) => line === now[index]),
  )
  return computed<LineOnLayer[]>(() =>
    kept.value.map((line) => {
      const from = steady(() => boxOf(line.source), isSameBox)
      const to = steady(() => boxOf(line.target), isSameBox)
      const drawn = computed(
        () => from.value && to.value && drawLine(line, from.value, to.value, connector()),
      )
      return { line, drawn }
    }),
  )
}
