// Creates the values that the fields have when a form opens.
import { clone } from '@/common/clone'
import { isRecord } from '@/common/json'
import { shadowInheritedNames } from '@/common/ownNames'
import type { LoginInfo } from '@/common/types/user'
import { getFiledDefData, withoutDefaultNow } from './defaults'
import { isIncludedInValues } from './definition'
import type { FormValues, FormWidget } from './types'

export interface StartSources {
  stored: FormValues
  /**
   * True if `stored` is an existing record. Its missing values are then not filled with the current time, the
   * data of the current user or default values from the server (`initData`). Example: a field "Created on" that
   * was added to the form later must not show today's date.
   */
  isRecord?: boolean
  initData?: Record<string, unknown>
  userInfo: LoginInfo
}

const USER_DEFAULTS: Record<string, keyof LoginInfo | undefined> = {
  user: 'userName',
  phone: 'mobile',
  address: 'currentAddress',
}

export const isStored = (stored: FormValues, model: string) =>
  Object.prototype.hasOwnProperty.call(stored, model)

const isDisplayText = ({ type }: FormWidget) => type === 'text' || type === 'html'

function storedValue(widget: FormWidget, { stored, initData }: StartSources): unknown {
  const { type, model, options } = widget
  const value = stored[model]
  if (isDisplayText(widget) && options.defaultRemote && initData)
    return initData[options.defaultRemoteType ?? '']
  if (type !== 'board' || Array.isArray(value)) return value
  return isRecord(value) ? [value] : undefined
}

function newValue({ type, options }: FormWidget, fallback: unknown, user: LoginInfo): unknown {
  if (type === 'organ') return []
  if (type === 'user') {
    const { userPhoto, id: identityId, userName, userId } = user
    const isPreset = options.defValve && options.defValveType !== '2' && identityId
    return isPreset ? [{ userPhoto, identityId, userName, userId }] : []
  }
  const userField = type === 'input' && options.defaultRemote && USER_DEFAULTS[options.defaultType ?? '']
  return (userField && user[userField]) || fallback
}

/**
 * Returns the text for an input that shows the creator or the serial number of the record. This text replaces
 * the field's own value. Returns undefined for all other fields.
 */
function recordValue({ type, options }: FormWidget, stored: FormValues): { value: unknown } | undefined {
  if (type !== 'input' || !options.isBindingBusniessField) return undefined
  if (options.bindBusniessField === 'defaultBusniessNo') return { value: stored.business_serial }
  const creator = options.bindBusniessField === 'defaultCreateName' && stored.create_user
  return isRecord(creator) ? { value: creator.userName } : undefined
}

export function buildModel(
  fields: FormWidget[],
  sources: StartSources,
): { models: FormValues; defModels: FormValues } {
  const { stored, initData } = sources
  const userInfo = sources.isRecord ? {} : sources.userInfo
  const names = fields.map(({ model }) => model)
  const models: FormValues = shadowInheritedNames(
    stored.businessId ? { businessId: stored.businessId } : {},
    names,
  )
  const defModels: FormValues = shadowInheritedNames({}, names)

  for (const widget of fields) {
    const { model } = widget
    const hasStored = isStored(stored, model)
    // A field that is not saved with the record (`dataBind` is false) ignores a stored value. It then starts
    // without any value, not with its default.
    if (!hasStored || isIncludedInValues(widget)) {
      const designed = sources.isRecord ? withoutDefaultNow(widget) : widget
      // In an existing record, `initData` only fills texts and fields that are not saved. Otherwise an old
      // contract without a number would show the next free number, and a save would store this number.
      const isLeftEmpty = sources.isRecord && isIncludedInValues(widget) && !isDisplayText(widget)
      const fallback = (defModels[model] = getFiledDefData(designed, isLeftEmpty ? undefined : initData))
      models[model] = clone(hasStored ? storedValue(widget, sources) : newValue(widget, fallback, userInfo))
    }
    const fromRecord = recordValue(widget, stored)
    if (fromRecord) models[model] = fromRecord.value
  }
  return { models, defModels }
}

const PEOPLE_LISTS = {
  wqspPartyUserFields: ['isPartyUser', 'partyUserSelect', 'partyUserSelectDef'],
  wqspSendMessageFields: ['isSendMessage', 'sendMessageSelect', 'sendMessageSelectDef'],
} as const

export type PeopleList = keyof typeof PEOPLE_LISTS

export const isPeopleList = (key: string): key is PeopleList => Object.keys(PEOPLE_LISTS).includes(key)

/**
 * Returns the names (`model`) of fields in which people are selected. `list` decides which fields are meant:
 * those whose people take part in the record (`wqspPartyUserFields`), or those whose people get a message
 * about the record (`wqspSendMessageFields`).
 * If the record has stored its own list of names, returns that list.
 */
export function buildPeopleFieldList(list: PeopleList, fields: FormWidget[], stored: FormValues): string[] {
  const storedList = stored[list]
  if (Array.isArray(storedList)) return [...storedList]
  const [isOn, userDecides, isTicked] = PEOPLE_LISTS[list]
  const joins = ({ type, model, options }: FormWidget) =>
    type === 'user' &&
    options[isOn] &&
    (!options[userDecides] || (options[isTicked] && !isStored(stored, model)))
  return [...new Set(fields.filter(joins).map(({ model }) => model))]
}
