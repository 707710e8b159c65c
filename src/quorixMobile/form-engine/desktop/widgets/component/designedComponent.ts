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
import { clone, hasSameContent } from '@/common/clone'
import type { FormWidget } from '../../../core/types'
import type { LiveForm } from '../../../runtime/liveTypes'

/** Makes a component of the template of a field. An empty one if the definition may run none, or it is broken. */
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
      // The template may write deep inside the value, which must not change the stored one unnoticed.
      const dataModel = ref<unknown>(clone(props.modelValue))
      watch(
        () => props.modelValue,
        (stored) => {
          if (!hasSameContent(stored, dataModel.value)) dataModel.value = clone(stored)
        },
        { deep: true },
      )
      watch(
        dataModel,
        (entered) => {
          if (!hasSameContent(entered, props.modelValue)) emit('update:modelValue', clone(entered))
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
