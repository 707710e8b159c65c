import { createWidgetList } from '../shared/widgetList'
import { GenerateFormItem } from './GenerateFormItem'

export const WidgetList = createWidgetList(GenerateFormItem, () => ({}))
