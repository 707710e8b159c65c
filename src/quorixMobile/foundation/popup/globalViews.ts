import type { Component } from 'vue'

/**
 * The views that all features can open by name. Each feature adds its own views, as the README in this folder
 * explains. The key is the name of the view. The value lists the props of the view, including listeners such
 * as `onClose`.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- each feature adds its own views
export interface GlobalViews {}

/** A view to open: the name of a global view, or an imported component. */
export type View = keyof GlobalViews | Component

export type ViewProps<V> = V extends keyof GlobalViews ? GlobalViews[V] : Record<string, unknown>

/**
 * Makes a misspelled prop a type error. Use this type for props that a function returns. TypeScript itself
 * only checks objects that are passed directly.
 */
export type WithoutStrayKeys<Given, Declared> = Given &
  NoInfer<Record<Exclude<keyof Given, keyof Declared>, never>>

/**
 * Removes props with the type `unknown`. Callers may pass such props, but the view ignores them, so its
 * component does not have to declare them.
 */
type ReadProps<Declared> = {
  [Key in keyof Declared as unknown extends Declared[Key] ? never : Key]: Declared[Key]
}

type Fit<Registered, Declared> = Registered extends new (...args: never[]) => { $props: infer Own }
  ? [Declared, keyof Declared] extends [Own, keyof Own]
    ? Registered
    : { mustTakeTheDeclaredProps: Declared }
  : Registered

/**
 * Checks the components that are registered as global views. `GlobalViews` lists the props of each view. The
 * component must accept all of them, and must not require any other props.
 */
export type AsDeclared<Components> = {
  [Name in keyof Components]: Name extends keyof GlobalViews
    ? Fit<Components[Name], ReadProps<GlobalViews[Name]>>
    : Components[Name]
}
