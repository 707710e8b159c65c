import type { SceneNode } from '../../../core/scene'
import { when } from '../fields'
import { basics, ownSettings, videoSettings } from './basics'
import { menuSettings, mergeSettings } from './menuSettings'
import type { NodeEntries, Surroundings } from './nodeFields'
import { nodeStyle } from './nodeStyle'

const MENUS = ['menu', 'alonemenu', 'mergeMenu']

/** All that can be edited of a node that is neither a chart nor a widget. */
export function nodeEntries(node: SceneNode, around: Surroundings): NodeEntries {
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
