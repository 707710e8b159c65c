import { commonContents } from './nodes/contents'
import ApplyContent from './nodes/kinds/ApplyContent.vue'
import MenuContent from './nodes/kinds/MenuContent.vue'
import MergeContent from './nodes/kinds/MergeContent.vue'
import type { NodeContents } from './nodes/nodeHost'

/**
 * The components for the content of nodes in the viewer. Charts, and widgets such as the weather, have no
 * component here, so their nodes are empty boxes.
 */
export const viewerContents: NodeContents = {
  ...commonContents,
  alonemenu: MenuContent,
  apply: ApplyContent,
  menu: MenuContent,
  merge: MergeContent,
}
