import { reactive, ref, shallowRef, watch, type Ref } from 'vue'
import { readJson, readJsonRecord } from '@/common/json'
import { trustDefinition } from '@/quorixMobile/designers-code/scripts'
import { flattenWidgets, prepareDefinition } from '@/quorixMobile/form-engine/core/definition'
import type { FormDefinition, FormMode, FormValues } from '@/quorixMobile/form-engine/core/types'
import type { Form } from '@/quorixMobile/form-engine/runtime/formTypes'
import { samples, type Sample } from './samples'
import { indentedJson, useFormResult } from './useFormResult'

const DESKTOP_CONFIG = { labelWidth: 110 }

interface Switches {
  platform: 'mobile' | 'desktop'
  /** If empty, the layout of the definition is used. */
  layout: string
  mode: FormMode
  /** True if the page that embeds the form allows editing. */
  edit: boolean
  isDisabled: boolean
  /** If true, a sample opens with the values of its record. */
  isFilled: boolean
}

/**
 * Manages the form that the gallery shows, and the settings for this form. Developers choose a sample, or
 * paste a form definition.
 */
export function useFormGallery(form: Readonly<Ref<Form | null | undefined>>) {
  const sample = shallowRef<Sample>()
  const texts = reactive({ definition: '', values: '' })
  const switches = reactive<Switches>({
    platform: 'mobile',
    layout: '',
    mode: 'add',
    edit: true,
    isDisabled: false,
    isFilled: false,
  })
  const shown = shallowRef<{ data: FormDefinition; value: FormValues; disabledModels: string[] }>()
  const formKey = ref(0)
  const result = useFormResult(form)
  let opened: FormDefinition = {}

  function show(value: FormValues) {
    const { platform, layout, isDisabled } = switches
    const data = prepareDefinition(opened)
    if (platform === 'desktop' && sample.value)
      Object.assign(data.config, DESKTOP_CONFIG, sample.value.desktopConfig)
    if (layout) data.config.mobileLabelPosition = layout
    const disabledModels = isDisabled ? flattenWidgets(data.list).map(({ widget }) => widget.model) : []
    // Marks the definition as trusted, so that its scripts run. The developer who pastes a definition here is
    // responsible for it.
    shown.value = { data: trustDefinition(data), value, disabledModels }
    formKey.value++
    result.forget()
  }

  function open() {
    const definition = readJsonRecord(texts.definition)
    const values = readJsonRecord(texts.values.trim() || '{}')
    if (!definition) return result.refuse('Definition', 'is not a JSON object')
    if (!values) return result.refuse('Stored values', 'are not a JSON object')
    if (texts.definition !== indentedJson(sample.value?.definition)) sample.value = undefined
    opened = definition
    try {
      show(values)
    } catch (error) {
      result.refuse('Definition', `cannot be read: ${String(error)}`)
    }
  }

  function choose(chosen: Sample | undefined) {
    if (!chosen) return
    sample.value = chosen
    texts.definition = indentedJson(chosen.definition)
    texts.values = indentedJson(switches.isFilled ? { ...chosen.recordHead, ...chosen.values } : {})
    open()
  }

  /** Changes a value while the form is open, as the page that embeds a form can do. */
  function setFromOutside(model: string, text: string) {
    const value = readJson(text)
    form.value?.setData({ [model]: value === undefined ? text : value })
  }

  // A form reads these settings only when it is created. So after a change, the form is created again. It
  // keeps the values that the user has entered.
  watch([() => switches.platform, () => switches.layout, () => switches.isDisabled], () =>
    show({ ...form.value?.models }),
  )
  watch(
    () => switches.isFilled,
    () => choose(sample.value),
  )
  choose(samples[0])

  return { sample, texts, switches, shown, formKey, result, open, choose, setFromOutside }
}
