import type { Component } from 'vue'

/**
 * The views that any feature can open by name, even if they belong to another feature. Each key is the name
 * of a view. Its type lists the props that an opener passes, including listeners such as `onClose`. Each
 * feature adds its own views; the README in this folder explains how.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- each feature adds its own views
export interface GlobalViews {}

/** A view that can be opened: the name of a global view, or a component that the opener has imported. */
export type View = keyof GlobalViews | Component

export type ViewProps<V> = V extends keyof GlobalViews ? GlobalViews[V] : Record<string, unknown>

/**
 * Rejects props that are not declared. TypeScript itself only finds a misspelled key in an object literal
 * that is passed directly, not in one that a function returns.
 */
export type WithoutStrayKeys<Given, Declared> = Given &
  NoInfer<Record<Exclude<keyof Given, keyof Declared>, never>>

/**
 * Leaves out the props that are declared as `unknown`. Some openers pass them, but the view does not read
 * them.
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
 * Checks components that are registered by name. A component that is declared in `GlobalViews` must accept
 * all props declared there, and must not require any others.
 */
export type AsDeclared<Components> = {
  [Name in keyof Components]: Name extends keyof GlobalViews
    ? Fit<Components[Name], ReadProps<GlobalViews[Name]>>
    : Components[Name]
}
