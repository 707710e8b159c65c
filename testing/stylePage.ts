// Opens a style page (a page that an administrator has built) without the component that usually embeds it.
// `callbacks` contains the callbacks that this component would receive.
// To create definitions, use `simulator/styleGallery/design.ts`.
import { flushPromises } from '@vue/test-utils'
import { expect } from 'vitest'
import { h, shallowReactive, shallowRef } from 'vue'
import { trustDefinition } from '@/quorixMobile/designers-code/scripts'
import type { StyleConfig, StyleDefinition, StyleWidget } from '@/quorixMobile/style-view/core/types'
import type { StyleView, StyleViewProps } from '@/quorixMobile/style-view/runtime/types'
import WqspH5StyleView from '@/quorixMobile/style-view/view/WqspH5StyleView.vue'
import { prepareMainModule } from './mainModule'
import { eventually } from './screen'

interface StyleSetting extends Omit<StyleViewProps, 'data'> {
  config?: StyleConfig
  /**
   * If false, the scripts in the definition do not run. Use this to test a page whose definition comes from a
   * record. Users can change records, so such a definition is not trusted.
   */
  isTrusted?: boolean
  /** The result of `prepareMainModule`. Pass it if the test has to prepare the backend or the shell first. */
  page?: ReturnType<typeof prepareMainModule>
  [listener: `on${string}`]: unknown
}

/** Returns the element of the widget with this model, or null if it is not rendered. */
export const widgetElementOf = (model: string): HTMLElement | null =>
  document.querySelector<HTMLElement>(`.wqms-view-item[data-id="${model}"]`)

/**
 * Opens a style page and returns it immediately, even if it is still loading. With `preview: false`, the page
 * behaves as in the page designer.
 */
export async function startStylePage(source: StyleWidget[] | StyleDefinition, setting: StyleSetting = {}) {
  const { config, isTrusted = true, page = prepareMainModule(), ...given } = setting
  const data = Array.isArray(source) ? { list: source, config } : source
  if (isTrusted) trustDefinition(data)

  /**
   * The callbacks that the page has sent. Each is a list with the type, the payload and, if there is one, the
   * third argument.
   */
  const callbacks: unknown[][] = []
  function onOnCallback(type: string, payload?: unknown, extra?: unknown) {
    callbacks.push(extra === undefined ? [type, payload] : [type, payload, extra])
  }
  const props = shallowReactive<StyleViewProps>({ data, preview: true, ...given })
  const reference = shallowRef<StyleView>()
  const { wrapper } = await page.show(() => h(WqspH5StyleView, { onOnCallback, ...props, ref: reference }))

  /** `view` is the public interface of the style page. If the test changes `props`, the page is updated. */
  return {
    ...page,
    view: reference.value as StyleView,
    props,
    callbacks,
    widgetElementOf,
    close: () => wrapper.unmount(),
  }
}

/**
 * Opens a style page and returns it after it is displayed. Its data may still be loading: use `see` to wait
 * for a text.
 */
export async function openStylePage(source: StyleWidget[] | StyleDefinition, setting?: StyleSetting) {
  const opened = await startStylePage(source, setting)
  await eventually(() => expect(opened.view.formShow).toBe(true))
  await flushPromises()
  return opened
}
