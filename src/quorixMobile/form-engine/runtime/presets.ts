// Loads the people and organisations that are the default values of a new record.
import { clone, hasSameJson } from '@/common/clone'
import { logUnlessShown } from '@/common/http/failure'
import { isStored } from '../core/buildModel'
import type { FormValues, FormWidget } from '../core/types'
import { getIdentityDetailsById, getOrganInfoByOrganType } from './api/remoteApi'
import { personFills } from './detailFills'
import type { FormState } from './formState'
import type { FieldFiller } from './valueTimes'

async function notedPerson(model: string, noted: string): Promise<FormValues> {
  const { data } = await getIdentityDetailsById(noted)
  if (!data) return {}
  const { userPhoto, identityId, userName, userId } = data
  return { [model]: [{ userPhoto, identityId, userName, userId }] }
}

async function ownDetails({ options }: FormWidget): Promise<FormValues> {
  const { data } = await getIdentityDetailsById()
  return data ? personFills(options.queryBaseKeys, data) : {}
}

async function organOf({ model, options }: FormWidget, noted?: string): Promise<FormValues> {
  const { data } = await getOrganInfoByOrganType(options.organType || '-1', noted)
  return data
    ? { [model]: [{ organId: data.organId, organName: data.organName, organNames: data.organPath }] }
    : {}
}

function askPreset(widget: FormWidget, noted: string | undefined): Promise<FormValues> | undefined {
  const { type, model, options } = widget
  if (options.defValveType !== '2') return type === 'organ' ? organOf(widget) : undefined
  if (type === 'organ') return noted ? organOf(widget, noted) : undefined
  if (type !== 'user') return undefined
  if (noted) return notedPerson(model, noted)
  return options.selectType === 'radio' && options.isQueryBase ? ownDetails(widget) : undefined
}

/**
 * Requests the default values of a new record. They do not replace what the user enters before they arrive.
 * An existing record gets no default values, because they belong to the current user. For example, an empty
 * phone number must not be filled with the number of the user who opens the record.
 */
export function loadPresets(state: FormState, filler: FieldFiller): Promise<void>[] {
  const { resetModels, models } = state
  if (state.editFlag.value) return []

  function apply(presets: FormValues) {
    const isFromEarlierSetUp = state.resetModels !== resetModels
    if (isFromEarlierSetUp) return
    for (const [model, value] of Object.entries(presets)) {
      const isUntouched = filler.mayFill(model) && hasSameJson(models.value[model], resetModels[model])
      if (isUntouched) filler.fill(model, clone(value))
      resetModels[model] = value
    }
  }

  return state.index.fields
    .filter(({ model, options }) => options.defValve && !isStored(state.formValue, model))
    .flatMap(
      (widget) => askPreset(widget, state.props.noteTakerIdentityId)?.then(apply, logUnlessShown) ?? [],
    )
}
