import { inject, type InjectionKey } from 'vue'
import type { CardRow } from '../cardRules'
import type { CardButton, SearchListOptions } from '../listOptions'

export interface CardProps {
  row: CardRow
  /** The position of the card in the whole list. */
  index: number
  options: SearchListOptions
  buttons: CardButton[]
  /** False in the page designer. */
  isLive?: boolean
}

/** The data and functions that a card provides to its layout and to the parts inside. */
export interface CardContext {
  card: Readonly<CardProps>
  /** The attributes of the element that opens the record. */
  tapArea: object
  press(this: void, button: CardButton): void
  showMore(this: void, anchor: Element): void
}

export const CARD: InjectionKey<CardContext> = Symbol('record card')

export const useCard = (): CardContext => inject(CARD) as CardContext
