import { lazyView } from '@/common/ui/lazy/lazyView'
import type { ObjectParam, StyleOptions } from './core/types'
import type { HostProps } from './host/hostContext'
import type { ScriptCall } from './host/rules/payloads'
import type { VideoPlayerProps } from './shared/video/playerSettings'

export const styleComponents = {
  H5Style: lazyView(() => import('./host/H5Style.vue')),
  StylePage: lazyView(() => import('./pages/StylePage.vue')),
  VideoPlayerView: lazyView(() => import('./shared/video/VideoPlayerView.vue')),
  wqms_enterprise_title: lazyView(() => import('./widgets/enterprise_title/EnterpriseTitle.vue')),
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
    VideoPlayerView: VideoPlayerProps
    /**
     * The logo, name and certification of the unit `objectParam.enterpriseId`. If no unit is given, the
     * user's own unit is shown.
     */
    wqms_enterprise_title: {
      widget?: { options?: StyleOptions }
      businessUrl?: string
      objectParam?: ObjectParam
    }
  }
}

declare module 'vue' {
  // Other features use these components as tags in their templates. This tells the type checker their props.
  interface GlobalComponents {
    H5Style: typeof styleComponents.H5Style
    StylePage: typeof styleComponents.StylePage
    VideoPlayerView: typeof styleComponents.VideoPlayerView
    wqms_enterprise_title: typeof styleComponents.wqms_enterprise_title
  }
}
