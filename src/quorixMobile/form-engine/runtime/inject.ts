import { inject, provide } from 'vue'
import type { LiveField, LiveForm } from './liveTypes'
import type { Field, Form } from './types'

/** The form around a widget; nothing when the widget stands alone. */
export const useForm = () => inject<Form | undefined>('fmGenerateForm', undefined)

/** The field that a widget draws; nothing when the widget stands alone. */
export const useField = () => inject<Field | undefined>('mobileFormItem', undefined)

export const provideField = (field: LiveField) => provide('mobileFormItem', field)

/** For the shell's own containers and items, which never stand outside a form. */
export const useLiveForm = () => inject('fmGenerateForm') as LiveForm
