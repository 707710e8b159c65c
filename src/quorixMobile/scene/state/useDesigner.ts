import { computed, ref, shallowRef } from 'vue'
import * as edits from '../core/edits'
import type { LineKind } from '../core/lineRules'
import type { PlacedMenu } from '../core/newNode'
import type { SceneLine, SceneNode, SceneOptions } from '../core/scene'
import type { SceneHolder } from './useScene'

/** What the property panel shows. Lines are known by their ends, nodes by their ids. */
type Selection = { kind: 'node'; node: SceneNode } | { kind: 'line'; line: SceneLine }

/**
 * The commands of the designer. The holder keeps the one scene: each command replaces what it changes there, and raises
 * the holder's revision, which is what makes the scene unsaved.
 */
export function useDesigner(holder: SceneHolder, masterMenu?: PlacedMenu) {
  const marked = shallowRef<Selection>()
  /** Of the next line that is drawn. */
  const lineType = ref<LineKind>('relation')

  const layers = () => [holder.shown.value, holder.fixed.value]

  /** As it is now; empty once it is gone, or out of sight in another view. */
  const selected = computed<Selection | undefined>(() => {
    const was = marked.value
    if (was?.kind === 'node') {
      const node = layers()
        .flatMap(({ layoutNodeList }) => layoutNodeList)
        .flatMap((held) => [held, ...(held.options.menuList ?? [])])
        .find(({ id }) => id === was.node.id)
      return node && { kind: 'node', node }
    }
    const line = layers()
      .flatMap(({ lineList }) => lineList)
      .find(
        ({ source, target, templateFlag }) =>
          source === was?.line.source &&
          target === was.line.target &&
          String(templateFlag) === String(was.line.templateFlag),
      )
    return line && { kind: 'line', line }
  })

  const viewId = () => holder.viewId.value

  return {
    holder,
    /** Whose record the host shows the scene for; the master of a view that has no menu yet. */
    masterMenu,
    lineType,
    selected,
    selectNode: (node: SceneNode) => (marked.value = { kind: 'node', node }),
    selectLine: (line: SceneLine) => (marked.value = { kind: 'line', line }),

    /**
     * Replaces the node that has this id by what `change` makes of it; also a menu inside a merge node. A change that
     * comes late, such as a stored picture, names the view in which it began.
     */
    changeNode: (node: SceneNode, change: (node: SceneNode) => SceneNode, inView = viewId()) =>
      holder.edit((scene) => edits.withNode(scene, inView, node, change)),
    /** On the fixed layer when its options say so, otherwise in the shown view. */
    addNode: (node: SceneNode) => holder.edit((scene) => edits.withNewNode(scene, viewId(), node)),
    changeLine: (line: SceneLine, change: (line: SceneLine) => SceneLine) =>
      holder.edit((scene) => edits.withLine(scene, viewId(), line, change)),
    /** Canvas size, background and so on. */
    changeOptions: (options: Partial<SceneOptions>) =>
      holder.edit((scene) => ({ ...scene, options: { ...scene.options, ...options } })),
  }
}

export type Designer = ReturnType<typeof useDesigner>
