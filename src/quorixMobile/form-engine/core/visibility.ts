import { isRecord } from '@/common/json'
import { boxesOf, isContainer, type PlacedWidget } from './definition'
import { isLayoutOnly } from './layout'
import type { FormMode, FormValues, FormWidget, LiveDefinition, ModelSelection } from './types'
import { getShowText } from './values'

/** What of a form decides whether a widget is seen. */
export interface FormView {
  platform?: 'mobile' | 'pc'
  data: LiveDefinition
  addorquery: FormMode
  editFlag: boolean
  hideModels: ModelSelection
  displayFields: Record<string, boolean>
  models: FormValues
}

export const selects = (selection: ModelSelection | null | undefined, model: string) =>
  model !== '' && !!selection?.includes(model)

/** A hidden widget stays in the page and keeps its value. */
export function isShown(widget: FormWidget, form: FormView): boolean {
  const { model, options } = widget
  if (selects(form.hideModels, model)) return false
  const isItem = !isContainer(widget)
  if (isItem && form.editFlag && options.hideDetails) return false
  if (form.displayFields[model]) return true
  return !!(form.addorquery === 'add' ? isItem && form.editFlag && options.isShowEdit : options.isShowDetail)
}

/** Their values are records that need no `id`. */
const FILLED_BY_TEXT = ['provinceCityArea', 'baiduMap', 'evaluate', 'thirdPlugins', 'businessobject']

function hasValue(type: string, value: unknown): boolean {
  if (Array.isArray(value)) return value.length > 0
  if (!isRecord(value)) return !!value
  if (type === 'businessinput') return !!value.businessId
  return !!(value.id || (FILLED_BY_TEXT.includes(type) && getShowText(type, value)))
}

/** A phone's read-only form may leave out its empty fields, and the grids that have nothing else. */
export function isDropped(widget: FormWidget, form: FormView): boolean {
  if (form.platform === 'pc' || !form.data.config.mobileNullHide || form.addorquery === 'add') return false
  if (!isContainer(widget))
    return !isLayoutOnly(widget.type) && !hasValue(widget.type, form.models[widget.model])
  if (widget.type !== 'grid' || widget.options.showtitle || widget.options.showup) return false
  return boxesOf(widget).every(({ list }) => list.every((child) => isDropped(child, form)))
}

const isInCoveredCell = (report: FormWidget, child: FormWidget) =>
  !!report.rows?.some((row) =>
    (row.columns as typeof row.columns | undefined)?.some(
      (cell) => cell.options?.invisible && cell.list.includes(child),
    ),
  )

/** Whether the user can get to a field. One that they cannot reach must not keep them from saving. */
export function isReachable({ widget, containers }: PlacedWidget, form: FormView): boolean {
  return (
    isShown(widget, form) &&
    !isDropped(widget, form) &&
    containers.every(
      (container, depth) =>
        isShown(container, form) && !isInCoveredCell(container, containers[depth + 1] ?? widget),
    )
  )
}
