import type { Component } from 'vue'

/**
 * The views that one subject opens by name and another may own: name → the properties that an opener hands over,
 * listeners (`onClose`) included. Each subject adds its own; the README beside this file says how.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- the subjects fill it
export interface GlobalViews {}

/** What can be opened: a global view by its name, or a component that the opener has at hand. */
export type View = keyof GlobalViews | Component

export type ViewProps<V> = V extends keyof GlobalViews ? GlobalViews[V] : Record<string, unknown>

/** TypeScript looks for misspelt keys only in a literal that stands in place, not in one that a function returns. */
export type WithoutStrayKeys<Given, Declared> = Given &
  NoInfer<Record<Exclude<keyof Given, keyof Declared>, never>>

/** A key declared as `unknown` is one that hosts pass and the view does not read. */
type ReadProps<Declared> = {
  [Key in keyof Declared as unknown extends Declared[Key] ? never : Key]: Declared[Key]
}

type Fit<Registered, Declared> = Registered extends new (...args: never[]) => { $props: infer Own }
  ? [Declared, keyof Declared] extends [Own, keyof Own]
    ? Registered
    : { mustTakeTheDeclaredProps: Declared }
  : Registered

/** Components by name, of which the declared ones take every declared property and demand no other. */
export type AsDeclared<Components> = {
  [Name in keyof Components]: Name extends keyof GlobalViews
    ? Fit<Components[Name], ReadProps<GlobalViews[Name]>>
    : Components[Name]
}
