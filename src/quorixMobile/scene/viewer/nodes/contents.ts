import type { Component } from 'vue'
import type { NodeKind } from '../../core/scene'
import ButtonContent from './kinds/ButtonContent.vue'
import DescribeContent from './kinds/DescribeContent.vue'
import PictureContent from './kinds/PictureContent.vue'
import ThirdContent from './kinds/ThirdContent.vue'
import TipContent from './kinds/TipContent.vue'
import VideoContent from './kinds/VideoContent.vue'

/** What stands in the box of each kind of node; each takes the `node`. Any other kind is an empty box. */
export type NodeContents = Partial<Record<NodeKind, Component>>

/** The same in a viewer and in the designer. */
export const commonContents: NodeContents = {
  button: ButtonContent,
  describe: DescribeContent,
  img: PictureContent,
  mainButton: ButtonContent,
  third: ThirdContent,
  tip: TipContent,
  video: VideoContent,
}
