import { reactive, ref, shallowRef, watch, type Ref } from 'vue'
import { readJson, readJsonRecord } from '@/common/json'
import { trustDefinition } from '@/quorixMobile/designers-code/scripts'
import { placeWidgets, prepareDefinition } from '@/quorixMobile/form-engine/core/definition'
import type { FormDefinition, FormMode, FormValues } from '@/quorixMobile/form-engine/core/types'
import type { Form } from '@/quorixMobile/form-engine/runtime/types'
import { samples, type Sample } from './samples'
import { asText, useFormResult } from './useFormResult'

const DESKTOP_CONFIG = { labelWidth: 110 }

interface Switches {
  platform: 'mobile' | 'desktop'
  /** Empty for that of the definition. */
  layout: string
  mode: FormMode
  /** Whether the host lets anything be edited. */
  edit: boolean
  isDisabled: boolean
  /** A sample opens with its record. */
  isFilled: boolean
}

/** What is being tried: a sample or a pasted definition, and the switches that it is shown with. */
export function useGallery(form: Readonly<Ref<Form | null | undefined>>) {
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
    const disabledModels = isDisabled ? placeWidgets(data.list).map(({ widget }) => widget.model) : []
    // Whoever pastes a definition here is its designer.
    shown.value = { data: trustDefinition(data), value, disabledModels }
    formKey.value++
    result.forget()
  }

  function open() {
    const definition = readJsonRecord(texts.definition)
    const values = readJsonRecord(texts.values.trim() || '{}')
    if (!definition) return result.refuse('Definition', 'is not a JSON object')
    if (!values) return result.refuse('Stored values', 'are not a JSON object')
    if (texts.definition !== asText(sample.value?.definition)) sample.value = undefined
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
    texts.definition = asText(chosen.definition)
    texts.values = asText(switches.isFilled ? { ...chosen.recordHead, ...chosen.values } : {})
    open()
  }

  /** As a host does while the form is open. */
  function setFromOutside(model: string, text: string) {
    const value = readJson(text)
    form.value?.setData({ [model]: value === undefined ? text : value })
  }

  // A form reads these once, so it starts over with what has been entered.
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
