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
 * records.
 * Charts, and widgets for large wall screens (such as the weather), are only visible in the designer. The
 * viewer shows empty boxes instead.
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
