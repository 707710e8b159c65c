import { lazyPart } from '@/common/ui/lazy/lazyPart'
import { commonContents } from '../viewer/nodes/contents'
import type { NodeContents } from '../viewer/nodes/nodeHost'
import BlankApply from './BlankApply.vue'
import BlankMerge from './BlankMerge.vue'
import MenuPreview from './MenuPreview.vue'

const ChartContent = lazyPart(() => import('./ChartContent.vue'))
const ScreenContent = lazyPart(() => import('./ScreenContent.vue'))

/**
 * The components that the designer uses for the content of each kind of node. Menus are shown without
 * records. Only the designer can show charts, and the widgets of a big screen (such as the weather). In the
 * viewer, these nodes are empty boxes.
 */
export const designerContents: NodeContents = {
  ...commonContents,
  alonemenu: MenuPreview,
  apply: BlankApply,
  bread: ChartContent,
  brokenAreaLine: ChartContent,
  brokenLine: ChartContent,
  histogram: ChartContent,
  menu: MenuPreview,
  merge: BlankMerge,
  outBorder: ScreenContent,
  scrollBoard: ScreenContent,
  theDashboard: ChartContent,
  titleBorder: ScreenContent,
  wave: ScreenContent,
  weather: ScreenContent,
}
