import { inject, provide, type Component, type InjectionKey, type Ref } from 'vue'
import type { RelatedMenu } from '@/quorixMobile/foundation/types/menu'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { NodeKind, SceneLine, SceneNode } from '../../core/scene'
import type { SceneHolder } from '../../state/useScene'

/** What a node asks of the diagram's host. The entries of a merge node ask for themselves. */
export interface NodeEvents {
  clickNode: [node: SceneNode]
  busenessDetails: [record: BusinessRecord, node: SceneNode]
  addBusiness: [node: SceneNode]
  showMore: [node: SceneNode]
  selectData: []
  toApp: [node: SceneNode]
  /** A merge node's entries, and the list in the diagram's place, hand over the record's id only. */
  showApply: [node: SceneNode, record: BusinessRecord | string]
  showTask: [node: SceneNode, record: BusinessRecord | string]
  showTarget: [node: SceneNode, record: BusinessRecord]
  chooseRelationMenu: [node: SceneNode, menu: RelatedMenu, recordId: string]
  relationMenuAdd: [node: SceneNode, menu: RelatedMenu, recordId: string]
  taskDetails: [taskId: string]
}

export type RaiseNodeEvent = <Name extends keyof NodeEvents>(name: Name, ...args: NodeEvents[Name]) => void

/** These open menus' entries, and are heard while the diagram still moves. */
const heardWhileMoving: (keyof NodeEvents)[] = ['showMore', 'showTarget', 'selectData']

/** What stands in the box of each kind of node; each takes the `node`. Any other kind is an empty box. */
export type NodeContents = Partial<Record<NodeKind, Component>>

export interface NodeHost {
  holder: SceneHolder
  /** A phone has no actions that only a pointer at rest would show. */
  isPhone: boolean
  /** The nodes stand one below the other, in the diagram's place. */
  isList?: boolean
  /** The host has chosen the master record for good. */
  isMasterFixed: boolean
  contents: NodeContents
  /** Stays true for a moment after a movement. */
  isMoving: Readonly<Ref<boolean>>
  /** The node was clicked last, where that is shown. */
  isActive?: (node: SceneNode) => boolean
  raise: RaiseNodeEvent
  /** Where lines can be selected. */
  lineTools?: LineTools
  /** Over the box of each node. */
  nodeTools?: Component
  /** Such a node cannot be resized. */
  isOfOneSize?: (node: SceneNode) => boolean
}

export interface LineTools {
  press: (line: SceneLine) => void
  isMarked: (line: SceneLine) => boolean
}

const hostKey: InjectionKey<NodeHost> = Symbol('nodeHost')

export const provideNodeHost = (host: NodeHost) =>
  provide(hostKey, {
    ...host,
    raise: (name, ...args) => {
      if (!host.isMoving.value || heardWhileMoving.includes(name)) host.raise(name, ...args)
    },
  })

/** Also for what a phone's list shows without a diagram around it. */
export const isOnDesktop = () => inject(hostKey, undefined)?.isPhone === false

export function useNodeHost(): NodeHost {
  const host = inject(hostKey)
  if (!host) throw new Error('A node is drawn by a diagram only')
  return host
}
