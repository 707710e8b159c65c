import { effectScope, ref, shallowRef, watch, type Component } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import type { Outcome } from '@/quorixMobile/foundation/actions/recordTarget'
import type { DetailPanels } from '../panels/useDetailPanelLists'
import type { DetailLoad } from './useDetailLoader'

/**
 * The related area: the panels with related data below the form of the detail page. The form is displayed
 * first and does not wait for this area.
 * State such as "expanded" is stored here and not in the components of the area, because a reload of the
 * detail page creates these components again.
 */
export function useRelatedArea(load: DetailLoad) {
  const area = shallowRef<{ view: Component; panels: DetailPanels }>()
  const hasFailed = ref(false)
  const scope = effectScope()

  async function start() {
    if (!scope.active) return
    hasFailed.value = false
    const code = await import('../panels/area').catch(logUnlessShown)
    hasFailed.value = !code
    if (!code || !scope.active) return
    area.value ??= scope.run(() => ({ view: code.RelatedArea, panels: code.useDetailPanelLists(load) }))
    area.value?.panels.reload()
  }

  // Waits with `setTimeout`, so that the browser displays the form first.
  watch(
    load.state,
    (state) => state === 'ready' && load.visibleParts.value.relation && setTimeout(() => void start()),
  )

  return {
    area,
    hasFailed,
    /** True if the related area has something to show on the tab 全部. */
    hasContent: ref(false),
    /** True while the related area is expanded. */
    isExpanded: ref(true),
    /** True until the user closes the bar that explains the related area. */
    isExplained: ref(true),
    start,
    reloadAfter: (outcome: Outcome) => area.value?.panels.reloadAfter(outcome),
  }
}

export type RelatedAreaState = ReturnType<typeof useRelatedArea>
