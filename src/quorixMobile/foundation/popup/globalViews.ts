import type { Component } from 'vue'

/**
 * The views that all features can open by name. The key is the name of the view. The type lists the props
 * that can be passed, including listeners such as `onClose`. Each feature adds its own views. The README in
 * this folder explains how.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- each feature adds its own views
export interface GlobalViews {}

/** A view to open: the name of a global view, or an imported component. */
export type View = keyof GlobalViews | Component

export type ViewProps<V> = V extends keyof GlobalViews ? GlobalViews[V] : Record<string, unknown>

/**
 * Reports misspelled props as a type error. TypeScript already does this for an object that is passed
 * directly. It does not do it for an object that a function returns, so this type is needed there.
 */
export type WithoutStrayKeys<Given, Declared> = Given &
  NoInfer<Record<Exclude<keyof Given, keyof Declared>, never>>

/** Leaves out props with the type `unknown`. Callers may pass such props, but the view ignores them. */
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
