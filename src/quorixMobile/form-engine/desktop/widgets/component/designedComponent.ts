import {
  defineComponent,
  getCurrentInstance,
  proxyRefs,
  ref,
  toRef,
  watch,
  type Component,
  type VNode,
} from 'vue'
import { clone, hasSameJson } from '@/common/clone'
import type { FormWidget } from '../../../core/types'
import type { LiveForm } from '../../../runtime/liveTypes'

/**
 * Creates a component from the template of a field. The component is empty if the template has an error, or
 * if the form's definition is not trusted and so must not run code.
 */
export async function designedComponent(form: LiveForm, { model, options }: FormWidget): Promise<Component> {
  const template = form.compileTemplate(model, options.template as string | undefined)
  const [render, { kitTags }] = await Promise.all([template, import('./kitTags')])
  if (!render) return () => null

  return defineComponent({
    name: 'DesignedComponent',
    components: kitTags,
    props: { modelValue: { type: null }, disabled: Boolean },
    emits: ['update:modelValue'],
    setup(props, { emit }) {
      // The template may change any part of the value, so it gets a copy. The stored value only changes when
      // the component emits an event.
      const dataModel = ref<unknown>(clone(props.modelValue))
      watch(
        () => props.modelValue,
        (stored) => {
          if (!hasSameJson(stored, dataModel.value)) dataModel.value = clone(stored)
        },
        { deep: true },
      )
      watch(
        dataModel,
        (entered) => {
          if (!hasSameJson(entered, props.modelValue)) emit('update:modelValue', clone(entered))
        },
        { deep: true },
      )
      const shared = getCurrentInstance()?.appContext.config.globalProperties ?? {}
      const own = { dataModel, value: toRef(props, 'modelValue'), disabled: toRef(props, 'disabled') }
      const scope = proxyRefs(Object.assign(Object.create(shared) as object, own))
      const cache: unknown[] = []
      return () => render(scope, cache) as VNode
    },
  })
}
