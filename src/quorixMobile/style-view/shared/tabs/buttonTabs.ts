import type { InjectionKey } from 'vue'

export type TabName = string | number

export interface ButtonTab {
  readonly name: TabName | undefined
  readonly element: HTMLElement | undefined
}

/** What a bar offers to the `WqButtonTabItem`s inside it. */
export interface ButtonTabBar {
  /** Reactive. */
  readonly activeValue: TabName | undefined
  /** The bar measures its tabs again after either. */
  addItem(tab: ButtonTab): void
  removeItem(tab: ButtonTab): void
  setActiveValue(name: TabName | undefined, clickData: unknown): void
}

export const BUTTON_TAB_BAR: InjectionKey<ButtonTabBar> = Symbol('button tab bar')
