// Opens a style page (a page that an administrator has built) inside the component that embeds it. The style
// page sends callbacks to this component, for example when the user taps a button. Tests use `raise` to send
// such a callback.
import { recordResponse, recordOf } from '@simulator/gateways/records/recordStore'
import { flushPromises, type VueWrapper } from '@vue/test-utils'
import { expect, vi } from 'vitest'
import { trustDefinition } from '@/quorixMobile/designers-code/scripts'
import type { BusinessButton } from '@/quorixMobile/foundation/types/button'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import H5Style from '@/quorixMobile/style-view/host/H5Style.vue'
import type { HostProps } from '@/quorixMobile/style-view/host/hostContext'
import type { StyleView } from '@/quorixMobile/style-view/runtime/types'
import WqspH5StyleView from '@/quorixMobile/style-view/view/WqspH5StyleView.vue'
import { startClockAt } from './backend'
import { prepareMainModule } from './mainModule'
import { eventually } from './screen'

export function prepareStyleHostAndClock() {
  startClockAt('2025-06-18 09:00:00')
  const page = prepareMainModule()
  let root: VueWrapper | undefined

  /** Returns the public interfaces (`StyleView`) of all open style pages. The topmost page comes last. */
  const views = () =>
    root?.findAllComponents(WqspH5StyleView).map(({ vm }) => vm.$.exposed as StyleView) ?? []

  /** Waits until `depth` pages are open on top of each other, and returns the topmost page. */
  async function topView(depth = 1) {
    await eventually(() => expect(views().filter(({ formShow }) => formShow)).toHaveLength(depth))
    return views().at(-1) as StyleView
  }

  /**
   * Sends a callback from the topmost page. The clock is moved forward first, so that two callbacks do not
   * count as a double tap.
   */
  async function raise(...callback: Parameters<StyleView['callBack']>) {
    vi.setSystemTime(Date.now() + 1000)
    views()
      .at(-1)
      ?.callBack(...callback)
    await flushPromises()
  }

  return {
    ...page,
    views,
    topView,
    raise,
    record: (id: string) => recordResponse(page.backend.db, recordOf(page.backend.db, id)),
    pressOn: (data: BusinessRecord, buttonInfo: BusinessButton, onReread?: unknown) =>
      raise('buttonClick', { instantRoute: 'customer', buttonInfo, data, model: 'list' }, onReread),

    open: async (path: string) => {
      root = (await page.open(path)).wrapper
    },
    showHost: async ({ data, isServed = true, ...props }: HostProps & Record<string, unknown> = {}) => {
      const definition = data ?? {}
      if (isServed) trustDefinition(definition)
      root = (await page.show(H5Style, { data: definition, ...props })).wrapper
      return topView()
    },
  }
}
