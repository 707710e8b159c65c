import type { InjectionKey } from 'vue'

export type TabName = string | number

export interface ButtonTab {
  readonly name: TabName | undefined
  readonly element: HTMLElement | undefined
}

/** What a tab bar provides to the tabs (`WqButtonTabItem`) inside it. */
export interface ButtonTabBar {
  /** The name of the active tab. Reactive. */
  readonly activeValue: TabName | undefined
  /** `addItem` and `removeItem` also make the bar measure its tabs again. */
  addItem(tab: ButtonTab): void
  removeItem(tab: ButtonTab): void
  setActiveValue(name: TabName | undefined, clickData: unknown): void
}

export const BUTTON_TAB_BAR: InjectionKey<ButtonTabBar> = Symbol('button tab bar')
