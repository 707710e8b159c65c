import type { SceneNode } from '../core/scene'
import { MAIN_VIEW } from '../core/views'

const MAIN_BUTTON: SceneNode = { id: '1', nodeType: 'mainButton', name: '主视图', options: {} }

/**
 * Returns a tab for each button that opens a view. `name` is the id of this view. Older scenes have no button
 * for the main view, so a tab for the main view is added.
 */
export function viewTabs(fixedNodes: SceneNode[]): { button: SceneNode; name: string; title: string }[] {
  const buttons = fixedNodes.filter(({ nodeType }) => nodeType === 'button')
  if (!buttons.length) return []
  const main = fixedNodes.find(({ nodeType }) => nodeType === 'mainButton') ?? MAIN_BUTTON
  return [main, ...buttons].map((button) => ({
    button,
    name: button.nodeType === 'button' ? button.id : MAIN_VIEW,
    title: button.name ?? '',
  }))
}
