import { lazyView } from '@/common/ui/lazy/lazyView'
import type { ObjectParam } from './core/types'
import type { HostProps } from './host/hostContext'
import type { ScriptCall } from './host/rules/payloads'

export const styleComponents = {
  H5Style: lazyView(() => import('./host/H5Style.vue')),
  StylePage: lazyView(() => import('./pages/StylePage.vue')),
}

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    H5Style: HostProps & {
      onBack?: () => void
      onCallParentEvents?: (call: ScriptCall) => void
      onRefreshBusiness?: () => void
      onRecordChanged?: () => void
    }
    StylePage: { styleId?: string; params?: ObjectParam; showTitle?: boolean }
  }
}

declare module 'vue' {
  // Other subjects use both as tags.
  interface GlobalComponents {
    H5Style: typeof styleComponents.H5Style
    StylePage: typeof styleComponents.StylePage
  }
}
