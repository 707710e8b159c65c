import type { VNode } from 'vue'
import type { StyleWidget } from '../core/types'

/** The slot that renders a list of children inside a container, for example the content of one tab. */
export interface ChildrenSlot {
  default(children: { list?: StyleWidget[] }): VNode[]
}
