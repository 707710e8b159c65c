import { lazyView } from '@/common/ui/lazy/lazyView'
import { peopleComponents } from './mobile/people/components'

const FmMobileForm = lazyView(() => import('./mobile/FmMobileForm.vue'))
const FmGenerateForm = lazyView(() => import('./desktop/FmGenerateForm.vue'))
const MobileEditor = lazyView(() => import('./mobile/editor/MobileEditor.vue'))
const WqspEditor = lazyView(() => import('./desktop/editor/WqspEditor.vue'))

declare module '@/quorixMobile/foundation/popup/globalViews' {
  interface EditorView {
    modelValue?: string
    'onUpdate:modelValue'?: (html: string) => void
    domain?: string
    placeholder?: string
    disabled?: boolean
  }

  interface GlobalViews {
    MobileEditor: EditorView
    WqspEditor: EditorView & { height?: number | string }
  }
}

/** The global components of the form engine. Other features use them by name, without importing them. */
export const formEngineComponents = {
  ...peopleComponents,
  FmMobileForm,
  FmGenerateForm,
  MobileEditor,
  WqspEditor,
}
