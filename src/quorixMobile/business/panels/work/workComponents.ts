import type { Component } from 'vue'
import { lazyPart } from '@/common/ui/lazy/lazyPart'
import { useLoad } from '@/common/use/useLoad'
import { getThirdComponentById } from '@/quorixMobile/foundation/api/menuMetaApi'
import type { ThirdComponent } from '@/quorixMobile/foundation/types/menu'

const workComponent = (load: () => Promise<{ default: Component }>) => ({ load, view: lazyPart(load) })

// The server sends the name of the component to render. Only the components in this list are allowed, and no
// other global component.
const workComponents = new Map([
  ['TodayWork', workComponent(() => import('./TodayWork.vue'))],
  ['WeekWork', workComponent(() => import('./WeekWork.vue'))],
  ['WeekWorkCount', workComponent(() => import('./WeekWorkCount.vue'))],
  ['TaskStatistic', workComponent(() => import('./TaskStatistic.vue'))],
  ['FlowSteps', workComponent(() => import('./FlowSteps.vue'))],
])

const find = (component?: ThirdComponent | null) =>
  workComponents.get(component?.wqspApplicationLinkResourceMeta?.linkResouceUrl ?? '')

export const workViewOf = (component?: ThirdComponent | null): Component | undefined => find(component)?.view

/**
 * Loads the name of the component that a menu shows instead of records. Then starts to load the code of this
 * component.
 * Call this function as soon as the menu is known. Don't wait for the panel that shows the component, because
 * on a slow phone the code of the panel is loaded seconds later.
 */
export const useWorkComponent = (menuId: string) =>
  useLoad(async () => {
    const { data } = await getThirdComponentById(menuId)
    // If the code cannot be loaded, the component itself tries again and shows an error.
    const code = find(data)?.load()
    code?.catch(() => undefined)
    return data
  })

export type WorkComponentLoad = ReturnType<typeof useWorkComponent>
