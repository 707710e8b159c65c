// Opens a style page without a host, and hears what a host would. Build definitions with simulator/styleGallery/design.ts.
import { flushPromises } from '@vue/test-utils'
import { expect } from 'vitest'
import { h, shallowReactive, shallowRef } from 'vue'
import { trustDefinition } from '@/quorixMobile/designers-code/scripts'
import type { StyleConfig, StyleDefinition, StyleWidget } from '@/quorixMobile/style-view/core/types'
import type { StyleView, StyleViewProps } from '@/quorixMobile/style-view/runtime/types'
import WqspH5StyleView from '@/quorixMobile/style-view/view/WqspH5StyleView.vue'
import { startMainModule } from './mainModule'
import { eventually } from './screen'

interface StyleSetting extends Omit<StyleViewProps, 'data'> {
  config?: StyleConfig
  /** False opens the definition like one that came inside a record. */
  isTrusted?: boolean
  /** From `startMainModule`, for a test that prepares the backend or the shell first. */
  page?: ReturnType<typeof startMainModule>
  [listener: `on${string}`]: unknown
}

/** The box of the item with this model; nothing while it is not drawn. */
export const itemOf = (model: string) =>
  document.querySelector<HTMLElement>(`.wqms-view-item[data-id="${model}"]`)

/** Gives the page at once, whatever its start-up waits for. It is live unless `preview` is false. */
export async function startStylePage(source: StyleWidget[] | StyleDefinition, setting: StyleSetting = {}) {
  const { config, isTrusted = true, page = startMainModule(), ...given } = setting
  const data = Array.isArray(source) ? { list: source, config } : source
  if (isTrusted) trustDefinition(data)

  /** What the host heard, as [type, payload] and the third value if there is one. */
  const callbacks: unknown[][] = []
  function onOnCallback(type: string, payload?: unknown, extra?: unknown) {
    callbacks.push(extra === undefined ? [type, payload] : [type, payload, extra])
  }
  const props = shallowReactive<StyleViewProps>({ data, preview: true, ...given })
  const reference = shallowRef<StyleView>()
  const { wrapper } = await page.show(() => h(WqspH5StyleView, { onOnCallback, ...props, ref: reference }))

  /** `view` is the page object; changes to `props` reach it. */
  return {
    ...page,
    view: reference.value as StyleView,
    props,
    callbacks,
    itemOf,
    close: () => wrapper.unmount(),
  }
}

/** Gives the page once it is drawn. Its data may still be on the way: wait for it with `see`. */
export async function openStylePage(source: StyleWidget[] | StyleDefinition, setting?: StyleSetting) {
  const opened = await startStylePage(source, setting)
  await eventually(() => expect(opened.view.formShow).toBe(true))
  await flushPromises()
  return opened
}
