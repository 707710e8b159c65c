import { nextTick, onScopeDispose, toRaw } from 'vue'
import { fieldOfReactive } from '@/common/ownNames'
import { EventBus } from '@/quorixMobile/designers-code/eventBus'
import type { FormScripts } from './formScripts'
import type { FormState } from './formState'
import type { Form } from './formTypes'

/**
 * Widgets and scripts send messages to the form over an event bus. This function handles these messages until
 * the current effect scope ends.
 */
export function listenToWidgets(
  { models, peopleLists, containerKey, index: { maps } }: FormState,
  scripts: FormScripts,
  form: () => Form,
  emit: (name: string, ...values: unknown[]) => void,
) {
  /** The changes that were already reported to the page in this update. Prevents reporting a change twice. */
  const announced = new Map<string, { value: unknown }>()

  function take(kind: string, hooks: Record<string, string | undefined>, model: string) {
    // Passes the reactive value to the listeners and scripts. If a script changes something inside a list,
    // the form can then notice this change.
    const value = fieldOfReactive(models.value, model)
    emit(`on-${kind}`, model, value, models.value)
    emit(`on-${model}-${kind}`, value)
    scripts.scriptFile.call(hooks[model], value, model, models.value, form())
  }

  function onFieldChange(value: unknown, model: string) {
    models.value[model] = value
    const change = { value: toRaw(value) }
    announced.set(model, change)
    void nextTick(() => announced.get(model) === change && announced.delete(model))
    take('change', maps.changeFieldsMap, model)
  }

  const onLeave = (kind: string, hooks: typeof maps.blurFieldsMap) => (value: unknown, model: string) => {
    models.value[model] = value
    take(kind, hooks, model)
  }

  function onButtonClick(model: string, clickType: string) {
    form().commitTyped()
    scripts.runButton(model, clickType)
    if (clickType === 'cancel') emit('close')
    if (clickType === 'edit') emit('update:addorquery', 'add')
    if (clickType === 'preview') emit('update:addorquery', 'query')
    if (clickType === 'reset') form().reset()
    if (clickType === 'submit') void form().submitForm(model)
  }

  function togglePeopleField(model: string, kind: string) {
    const list = peopleLists[kind === 'message' ? 'wqspSendMessageFields' : 'wqspPartyUserFields']
    list.value = list.value.includes(model)
      ? list.value.filter((other) => other !== model)
      : [...list.value, model]
  }

  const handlers = {
    'on-change-': onFieldChange,
    'on-blur-': onLeave('blur', maps.blurFieldsMap),
    'on-blur-change-': onLeave('blur-change', maps.blurChangeFieldsMap),
    'set-showdata-': (text: unknown, model: string) => form().setShowData({ [model]: text }),
    'button-click-': onButtonClick,
    'set-user-options-': togglePeopleField,
  }
  for (const [channel, handler] of Object.entries(handlers))
    onScopeDispose(EventBus.subscribe(channel + containerKey, handler))

  return {
    onFieldChange,
    /**
     * Tells the page about a change that was made with `setData` or directly in `models`. Does nothing if the
     * page already knows the new value.
     */
    announce(model: string) {
      const value = fieldOfReactive(models.value, model)
      const change = announced.get(model)
      if (!change || !Object.is(change.value, toRaw(value)))
        EventBus.publish(`on-change-${containerKey}`, value, model)
    },
  }
}
