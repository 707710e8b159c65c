// Collects the buttons of all files in `handlers/`. If a button id is in none of these files, pressing the
// button does nothing.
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

/** The buttons in the title bar of a list. */
export const menuButtons = [...shareMenuButtons]

const actionsById = <Target>(buttons: ButtonEntry<Target>[]) =>
  new Map(buttons.map(({ id, action }) => [id, action]))

/** The actions of the buttons on a detail page and in the rows of a list, by button id. */
export const recordActions = actionsById(recordButtons)

export const menuActions = actionsById(menuButtons)

/** The ids of all buttons whose actions wait for the server, wherever these buttons are displayed. */
export const sendingButtons = [...recordButtons, ...menuButtons]
  .filter(({ sends }) => sends)
  .map(({ id }) => id)
