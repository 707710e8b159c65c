// The five kinds of things that an application field can hold, each made into the same entry.
import { isRecord } from '@/common/json'
import type { useSelection } from '@/common/use/useSelection'
import type { Application, BusinessUnit, BusinessView, DatedBoard } from '../../runtime/api/commonIndexApi'

/** One item of the value. The phone keeps what the desktop writes beyond the name, but adds none of it. */
export interface SelectedComponent {
  componentId: string
  componentName: string
  /** Not the code of its tab: "5" application, "2" business unit, "4" business view, "3" board, "6" page. */
  componentType: string
  componentIcon?: string
  /** Of a business unit that opens in a way of its own. */
  componentSkipOpenType?: string
  componentSkipArgs?: unknown
  /** Of a business view. */
  desc?: string
  /** Of a page. */
  menuId?: string
}

export type ComponentSelection = ReturnType<typeof useSelection<SelectedComponent>>

export interface ComponentEntry {
  component: SelectedComponent
  /** Stands under the name. */
  note?: string
}

export interface StylePage {
  styleId: string
  styleName: string
  styleDesc?: string
}

export interface ApplicationOptions {
  componentList?: string[]
  radioOrCheckbox?: string
  bindApp?: unknown
}

const TABS = [
  { name: '1', title: '应用' },
  { name: '2', title: '业务单元' },
  { name: '3', title: '业务视图' },
  { name: '4', title: '看板' },
  { name: '5', title: '页面' },
]

export const offeredTabs = (codes?: string[]) => TABS.filter(({ name }) => codes?.includes(name) ?? true)

export const boundApplicationId = (bindApp: unknown) =>
  isRecord(bindApp) && bindApp.componentId ? (bindApp.componentId as string) : undefined

const component = (
  componentType: string,
  componentId: string,
  componentName: string,
  componentIcon?: string,
) => ({
  componentId,
  componentName,
  componentType,
  ...(componentIcon ? { componentIcon } : {}),
})

const createdOn = (date?: string) => date && `${date}创建`

export const applicationEntry = (app: Application): ComponentEntry => ({
  component: component('5', app.marketApplicationId, app.applicationName, app.applicationIcon),
  note: app.applicationName,
})

export const unitEntry = (unit: BusinessUnit): ComponentEntry => ({
  component: component('2', unit.componentId, unit.componentName, unit.componentIcon),
})

export const viewEntry = (view: BusinessView): ComponentEntry => ({
  component: component('4', view.erpSceneId, view.erpSceneName),
  note: createdOn(view.createDate),
})

export const boardEntry = (board: DatedBoard): ComponentEntry => ({
  component: component('3', board.boardId, board.boardName),
  note: createdOn(board.createDate),
})

export const pageEntry = (page: StylePage): ComponentEntry => ({
  component: component('6', page.styleId, page.styleName),
  note: page.styleDesc,
})
