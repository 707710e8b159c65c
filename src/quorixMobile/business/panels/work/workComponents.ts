import type { Component } from 'vue'
import { lazyPart } from '@/common/ui/lazy/lazyPart'
import type { ThirdComponent } from '@/quorixMobile/foundation/types/menu'

const workComponent = (load: () => Promise<{ default: Component }>) => ({ load, view: lazyPart(load) })

// The server names the component. Only these may be drawn for it, and none of the global ones.
const workComponents = new Map([
  ['TodayWork', workComponent(() => import('./TodayWork.vue'))],
  ['WeekWork', workComponent(() => import('./WeekWork.vue'))],
  ['WeekWorkCount', workComponent(() => import('./WeekWorkCount.vue'))],
  ['TaskStatistic', workComponent(() => import('./TaskStatistic.vue'))],
  ['FlowSteps', workComponent(() => import('./FlowSteps.vue'))],
])

const find = (component?: ThirdComponent | null) =>
  workComponents.get(component?.wqspApplicationLinkResourceMeta?.linkResouceUrl ?? '')

export const workViewOf = (component?: ThirdComponent | null) => find(component)?.view

/** Begins with its code. Should that fail, the view tries again and says so. */
export const fetchWorkView = (component?: ThirdComponent | null) =>
  void find(component)
    ?.load()
    .catch(() => undefined)
