import { createWidgetList } from '../shared/widgetList'
import GenerateColItem from './containers/GenerateColItem.vue'
import GenerateReport from './containers/GenerateReport.vue'
import GenerateTabItem from './containers/GenerateTabItem.vue'
import { GenerateFormItem } from './GenerateFormItem'

// Looked up while drawing: the containers import this file in turn.
export const WidgetList = createWidgetList(GenerateFormItem, () => ({
  grid: GenerateColItem,
  tabs: GenerateTabItem,
  report: GenerateReport,
}))
