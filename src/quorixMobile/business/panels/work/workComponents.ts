import type { Component } from 'vue'
import { lazyPart } from '@/common/ui/lazy/lazyPart'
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
 * Starts to load the code of a work component. If that fails, the component itself tries again and shows an
 * error.
 */
export const preloadWorkView = (component?: ThirdComponent | null) =>
  void find(component)
    ?.load()
    .catch(() => undefined)
