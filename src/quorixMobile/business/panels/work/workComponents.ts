import type { Component } from 'vue'
import { lazyPart } from '@/common/ui/lazy/lazyPart'
import type { ThirdComponent } from '@/quorixMobile/foundation/types/menu'

// The server names the component. Only these may be drawn for it, and none of the global ones.
const workComponents = new Map<string | undefined, Component>([
  ['TodayWork', lazyPart(() => import('./TodayWork.vue'))],
  ['WeekWork', lazyPart(() => import('./WeekWork.vue'))],
  ['WeekWorkCount', lazyPart(() => import('./WeekWorkCount.vue'))],
  ['TaskStatistic', lazyPart(() => import('./TaskStatistic.vue'))],
  ['FlowSteps', lazyPart(() => import('./FlowSteps.vue'))],
])

export const workViewOf = (component?: ThirdComponent | null) =>
  workComponents.get(component?.wqspApplicationLinkResourceMeta?.linkResouceUrl)
