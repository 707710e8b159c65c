import ReportTable from '../shared/ReportTable.vue'
import { createWidgetList } from '../shared/widgetList'
import GenerateColItem from './containers/GenerateColItem.vue'
import GenerateTabItem from './containers/GenerateTabItem.vue'
import { GenerateFormItem } from './GenerateFormItem'

/** Renders the fields and containers of a desktop form. */
export const WidgetList = createWidgetList(GenerateFormItem, {
  grid: GenerateColItem,
  tabs: GenerateTabItem,
  report: ReportTable,
})
