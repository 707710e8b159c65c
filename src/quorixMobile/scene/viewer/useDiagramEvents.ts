import type { SceneNode } from '../core/scene'
import type { SceneHolder } from '../state/useScene'
import type { NodeEvents, RaiseNodeEvent } from './nodes/nodeHost'

/** What a diagram tells its host: all that its nodes ask for, and which child view is shown now. */
export interface DiagramEvents extends NodeEvents {
  'update:childViewId': [id: string | undefined]
}

/** Passes the nodes' events on, and lets a tapped view button show its view. */
export function useDiagramEvents(
  holder: SceneHolder,
  raise: RaiseNodeEvent,
  onViewChange: (id: string | undefined) => void,
) {
  async function changeView(node: SceneNode) {
    if (node.nodeType !== 'button' && node.nodeType !== 'mainButton') return
    await holder.changeView(node)
    onViewChange(holder.viewId.value || undefined)
  }

  function clickNode(node: SceneNode) {
    raise('clickNode', node)
    return changeView(node)
  }

  const onNodeEvent: RaiseNodeEvent = (name, ...args) => {
    if (name === 'clickNode') void clickNode(args[0] as SceneNode)
    else raise(name, ...args)
  }

  return { onNodeEvent, clickNode, changeView }
}

export type DiagramActions = ReturnType<typeof useDiagramEvents>
