import { lazyView } from '@/common/ui/lazy/lazyView'
import { peopleComponents } from './mobile/people/components'

const FmMobileForm = lazyView(() => import('./mobile/FmMobileForm.vue'))
const MobileEditor = lazyView(() => import('./mobile/editor/MobileEditor.vue'))

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface GlobalViews {
    MobileEditor: {
      modelValue?: string
      'onUpdate:modelValue'?: (html: string) => void
      domain?: string
      placeholder?: string
      disabled?: boolean
    }
  }
}

export const formEngineComponents = { ...peopleComponents, FmMobileForm, MobileEditor }
