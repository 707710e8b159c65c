import { commonContents } from './nodes/contents'
import ApplyContent from './nodes/kinds/ApplyContent.vue'
import MenuContent from './nodes/kinds/MenuContent.vue'
import MergeContent from './nodes/kinds/MergeContent.vue'
import type { NodeContents } from './nodes/nodeHost'

/**
 * The components for the content of nodes in the viewer, where nodes have records. Charts, and widgets of a
 * big screen (such as the weather), are empty boxes here.
 */
export const viewerContents: NodeContents = {
  ...commonContents,
  alonemenu: MenuContent,
  apply: ApplyContent,
  menu: MenuContent,
  merge: MergeContent,
}
