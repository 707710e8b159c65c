import { commonContents } from './nodes/contents'
import ApplyContent from './nodes/kinds/ApplyContent.vue'
import MenuContent from './nodes/kinds/MenuContent.vue'
import MergeContent from './nodes/kinds/MergeContent.vue'
import type { NodeContents } from './nodes/nodeHost'

/** With records. Charts and the widgets of a big screen stay empty boxes here. */
export const viewerContents: NodeContents = {
  ...commonContents,
  alonemenu: MenuContent,
  apply: ApplyContent,
  menu: MenuContent,
  merge: MergeContent,
}
