// Tells widgets whether they are visible. Widgets in an inactive tab or in a collapsed row stay mounted. If
// such a widget renders something elsewhere on the page, that must be hidden too.
import { computed, defineComponent, inject, provide, type InjectionKey, type Ref } from 'vue'

const IS_SHOWN: InjectionKey<Readonly<Ref<boolean>>> = Symbol('isShown')

/** Returns false while any container around the calling component is hiding it. */
export function useIsShown() {
  const around = inject(IS_SHOWN, undefined)
  return computed(() => around?.value ?? true)
}

/** Tells all components inside the caller whether the caller is showing them. */
export function provideShown(isShown: () => boolean): void {
  const around = useIsShown()
  provide(
    IS_SHOWN,
    computed(() => around.value && isShown()),
  )
}

/** Calls `provideShown` for a single part of a container, such as one tab. Renders no element of its own. */
export const ShownPart = defineComponent(
  (props: { isShown: boolean }, { slots }) => {
    provideShown(() => props.isShown)
    return () => slots.default?.()
  },
  { name: 'ShownPart', props: { isShown: Boolean } },
)
