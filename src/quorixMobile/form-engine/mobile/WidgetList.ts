import ReportTable from '../shared/ReportTable.vue'
import { createWidgetList } from '../shared/widgetList'
import MobileColItem from './containers/MobileColItem.vue'
import MobileTabItem from './containers/MobileTabItem.vue'
import { MobileFormItem } from './MobileFormItem'

export const WidgetList = createWidgetList(MobileFormItem, {
  grid: MobileColItem,
  tabs: MobileTabItem,
  report: ReportTable,
})
