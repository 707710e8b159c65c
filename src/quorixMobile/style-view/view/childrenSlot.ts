import type { VNode } from 'vue'
import type { StyleWidget } from '../core/types'

/** Draws one list of a container's children. */
export interface ChildrenSlot {
  default(children: { list?: StyleWidget[] }): VNode[]
}
