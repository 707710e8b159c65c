import { computed, ref, type Ref } from 'vue'
import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'
import type { Scene, SceneNode } from '../core/scene'

/** What the user changes in a scene. Records that come and go are no edits. */
export function useSceneEdits(
  scene: Ref<Scene>,
  record: Ref<ErpScene | undefined>,
  childView: Readonly<Ref<SceneNode | undefined>>,
) {
  const revision = ref(0)

  function edit(change: (scene: Scene) => Scene) {
    scene.value = change(scene.value)
    revision.value++
  }

  /** The record around the diagram. */
  function changeRecord(changes: Partial<ErpScene>) {
    record.value = { erpSceneId: '', ...record.value, ...changes }
    revision.value++
  }

  /** Where the shown view stands, in fractions of the screen. Nothing is drawn again for it. */
  function recordPlace({ scale, viewTop, viewLeft }: { viewTop: number; viewLeft: number; scale: number }) {
    const { options } = scene.value
    const placed = childView.value ?? options
    const isSame = (placed.viewTop ?? 0) === viewTop && (placed.viewLeft ?? 0) === viewLeft
    if (isSame && options.scale === scale) return
    Object.assign(placed, { viewTop, viewLeft })
    options.scale = scale
    revision.value++
  }

  return {
    /** Rises with every edit. The scene is unsaved while it differs from the saved one. */
    revision: computed(() => revision.value),
    edit,
    changeRecord,
    recordPlace,
  }
}
