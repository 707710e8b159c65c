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

const byId = <Target>(buttons: ButtonEntry<Target>[]) => new Map(buttons.map((entry) => [entry.id, entry]))

/** The buttons on a detail page and in the rows of a list, by id. */
export const recordActions = byId(recordButtons)

/** The buttons in the title bar of a list, by id. */
export const menuActions = byId(shareMenuButtons)
