// What the add form does once a new record is saved. That depends on the button and on where the form stands.

export type Effect =
  | 'sendAfterRequest'
  | 'reportToHost'
  | 'resetForm'
  | 'close'
  /** Leaves time to read the toast, and for the search index to learn of the record. */
  | 'pause'
  | 'openList'
  | 'openDetail'

export type Operation = 'save' | 'startFlow' | 'startApproval'

export interface AddSetting {
  /** "1" title bar and tabs, "2" title bar, "3" tabs in the title bar, "4" no frame. */
  templateType?: string
  /** The form stands in a tab of a style page, and starts over after a success. */
  styleAdd?: boolean
  /** The buttons end the scrolling form, and are no fixed footer. */
  bottomButtonLayout?: boolean
  /** The host closes when it hears of the save: no detail may start in the form as it slides out. */
  endsAtSave?: boolean
}

export const SAVE_AND_CLOSE = '1000'
export const SAVE_AND_APPLY = '1020'
export const FLOW_PICTURE = '1011'

/** By button id. */
export const operations = new Map<string, Operation>([
  [SAVE_AND_CLOSE, 'save'],
  ['1001', 'save'],
  [SAVE_AND_APPLY, 'save'],
  ['1004', 'startFlow'],
  ['1013', 'startApproval'],
])

export const hasTabs = (templateType?: string) => templateType === '1' || templateType === '3'

const EFFECTS: Record<Operation, Record<'styled' | 'tabbed' | 'plain', Effect[]>> = {
  save: {
    styled: ['resetForm', 'pause', 'reportToHost'],
    tabbed: ['sendAfterRequest', 'reportToHost', 'pause', 'openList'],
    plain: ['sendAfterRequest', 'reportToHost', 'openDetail'],
  },
  startFlow: {
    styled: ['resetForm', 'close', 'pause', 'reportToHost'],
    tabbed: ['close', 'pause', 'openList'],
    plain: ['reportToHost', 'openDetail'],
  },
  startApproval: {
    styled: ['close', 'resetForm', 'pause', 'reportToHost'],
    tabbed: ['close', 'pause', 'openList'],
    plain: ['close', 'reportToHost'],
  },
}

/** The effects in their order; none for a button that saves nothing. */
export function afterSave(buttonId: string, setting: AddSetting): Effect[] {
  const operation = operations.get(buttonId)
  if (!operation) return []
  const { styled, tabbed, plain } = EFFECTS[operation]
  if (setting.styleAdd) return styled
  if (hasTabs(setting.templateType)) return tabbed
  if (setting.endsAtSave) return plain.filter((effect) => effect !== 'openDetail')
  const closes = operation === 'save' && (buttonId === SAVE_AND_CLOSE || setting.bottomButtonLayout)
  return closes ? ['sendAfterRequest', 'reportToHost', 'close'] : plain
}
