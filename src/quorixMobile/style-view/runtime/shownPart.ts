// A tab that is not chosen and a folded row keep their widgets alive. What such a widget draws elsewhere on the
// page has to go out of sight with it.
import { computed, defineComponent, inject, provide, type InjectionKey, type Ref } from 'vue'

const IS_SHOWN: InjectionKey<Readonly<Ref<boolean>>> = Symbol('isShown')

/** False while any container around the caller hides it. */
export function useIsShown() {
  const around = inject(IS_SHOWN, undefined)
  return computed(() => around?.value ?? true)
}

export function provideShown(isShown: () => boolean): void {
  const around = useIsShown()
  provide(
    IS_SHOWN,
    computed(() => around.value && isShown()),
  )
}

/** `provideShown` for one of a container's several parts. It draws no box. */
export const ShownPart = defineComponent(
  (props: { isShown: boolean }, { slots }) => {
    provideShown(() => props.isShown)
    return () => slots.default?.()
  },
  { name: 'ShownPart', props: { isShown: Boolean } },
)
