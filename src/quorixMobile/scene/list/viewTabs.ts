import type { SceneNode } from '../core/scene'
import { MAIN_VIEW } from '../core/views'

const MAIN_BUTTON: SceneNode = { id: '1', nodeType: 'mainButton', name: '主视图', options: {} }

/**
 * Returns a tab for each button that opens a view. The name of the tab is the id of this view. In older
 * scenes, no button opens the main view, so a tab for the main view is added here.
 */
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
