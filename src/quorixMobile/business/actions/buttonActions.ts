// Gathers the buttons of all handlers. An id that none of them names does nothing.
import type { ButtonEntry } from './buttonEntry'
import { basicButtons } from './handlers/basic'
import { flowButtons } from './handlers/flow'
import { panelButtons } from './handlers/recordPanels'
import { relationButtons } from './handlers/relation'
import { shareButtons, shareMenuButtons } from './handlers/share'

export const recordButtons = [
  ...basicButtons,
  ...flowButtons,
  ...panelButtons,
  ...relationButtons,
  ...shareButtons,
]

/** Of a list's title bar. */
export const menuButtons = [...shareMenuButtons]

const actionsById = <Target>(buttons: ButtonEntry<Target>[]) =>
  new Map(buttons.map(({ id, action }) => [id, action]))

/** In a detail and in a list's row alike. */
export const recordActions = actionsById(recordButtons)

export const menuActions = actionsById(menuButtons)

/** By id, wherever the button stands: also in a title bar or the bar of a batch. */
export const sendingButtons = [...recordButtons, ...menuButtons]
  .filter(({ sends }) => sends)
  .map(({ id }) => id)
