import { inject, type InjectionKey } from 'vue'
import type { CardRow } from '../cardRules'
import type { CardButton, SearchListOptions } from '../listOptions'

export interface CardProps {
  row: CardRow
  /** In the whole list. */
  index: number
  options: SearchListOptions
  buttons: CardButton[]
  /** False in the designer's canvas. */
  isLive?: boolean
}

/** What a card offers to its layout and the parts in it. */
export interface CardContext {
  card: Readonly<CardProps>
  /** The attributes of the element that opens the record. */
  tapArea: object
  press(this: void, button: CardButton): void
  showMore(this: void, anchor: Element): void
}

export const CARD: InjectionKey<CardContext> = Symbol('record card')

export const useCard = () => inject(CARD) as CardContext
