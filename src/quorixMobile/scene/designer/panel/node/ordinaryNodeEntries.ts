import type { SceneNode } from '../../../core/scene'
import { when } from '../fields'
import { basics, ownSettings, videoSettings } from './basics'
import { menuSettings, mergeSettings } from './menuSettings'
import type { NodeEntries, Surroundings } from './nodeFields'
import { nodeStyle } from './nodeStyle'

const MENUS = ['menu', 'alonemenu', 'mergeMenu']

/**
 * Returns everything that the user can edit in a node. Don't use it for charts, or for widgets such as the
 * weather. They have their own editors.
 */
export function ordinaryNodeEntries(node: SceneNode, around: Surroundings): NodeEntries {
  const { nodeType = '' } = node
  return [
    basics(node),
    ...ownSettings(node),
    ...when(nodeType !== 'mergeMenu', nodeStyle(node, around)),
    ...when(around.hasRecords && MENUS.includes(nodeType), menuSettings(node, around)),
    ...when(around.hasRecords && nodeType === 'merge', mergeSettings(node)),
    ...when(nodeType === 'video', videoSettings),
  ]
}
