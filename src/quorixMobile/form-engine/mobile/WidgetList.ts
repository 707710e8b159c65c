import { createWidgetList } from '../shared/widgetList'
import MobileColItem from './containers/MobileColItem.vue'
import MobileReport from './containers/MobileReport.vue'
import MobileTabItem from './containers/MobileTabItem.vue'
import { MobileFormItem } from './MobileFormItem'

// Looked up while drawing: the containers import this file in turn.
export const WidgetList = createWidgetList(MobileFormItem, () => ({
  grid: MobileColItem,
  tabs: MobileTabItem,
  report: MobileReport,
}))
