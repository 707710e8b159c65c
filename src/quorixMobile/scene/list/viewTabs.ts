import type { SceneNode } from '../core/scene'
import { MAIN_VIEW } from '../core/views'

const MAIN_BUTTON: SceneNode = { id: '1', nodeType: 'mainButton', name: '主视图', options: {} }

/** The buttons of the fixed layer as tabs, named by the view that they show; older scenes have none for the main view. */
export function viewTabs(fixedNodes: SceneNode[]) {
  const buttons = fixedNodes.filter(({ nodeType }) => nodeType === 'button')
  if (!buttons.length) return []
  const main = fixedNodes.find(({ nodeType }) => nodeType === 'mainButton') ?? MAIN_BUTTON
  return [main, ...buttons].map((button) => ({
    button,
    name: button.nodeType === 'button' ? button.id : MAIN_VIEW,
    title: button.name ?? '',
  }))
}
