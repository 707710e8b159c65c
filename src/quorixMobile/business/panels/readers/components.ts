import { lazyView } from '@/common/ui/lazy/lazyView'
import type { ReadUserProps } from './useReaders'

export const readerComponents = { ReadUser: lazyView(() => import('./ReadUser.vue')) }

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    ReadUser: Required<ReadUserProps> & { onClose?: () => void }
  }
}
