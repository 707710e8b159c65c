import type { Component } from 'vue'

/**
 * The components that an administrator can open with a setting, by name. Each component must meet these
 * conditions:
 * - It is a `lazyView` (its code is loaded when it opens).
 * - It has the props `objectParam` and `menuId`, and the events `close` and `refresh`. If a link on a style
 *   page can open the component, it also has the events `back` and `callParentEvents`.
 * - It sets `inheritAttrs: false`. Otherwise the back button would close the page without asking about
 *   unsaved input, because Vue would pass the `back` listener to the page frame inside the component.
 */
export type Embeds = Record<string, Component>

let allowed = new Map<string, Component>()

/**
 * Sets which components an administrator can open. Called once when the module starts, with the components of
 * all features.
 */
export function setEmbeddableComponents(embeds: Embeds): void {
  allowed = new Map(Object.entries(embeds))
}

/**
 * Returns the allowed component with this name. Use this function for every component name that the server
 * sends. Otherwise the server could open any global component.
 */
export const embedNamed = (name = ''): Component | undefined => allowed.get(name)

const forScenes = new WeakSet<Component>()

/**
 * Marks an allowed component that a scene may also show inside a node. A scene passes other props: `args`
 * (the administrator's parameters), `drawMoving` (true while the user moves the diagram) and `callback`.
 * `args` may contain any values, so the component must be safe with all of them.
 */
export function allowInScenes<View extends Component>(view: View): View {
  forScenes.add(view)
  return view
}

/**
 * Returns the component with this name if a scene may show it inside a node (see `allowInScenes`). Otherwise
 * returns undefined.
 */
export function sceneEmbedNamed(name = ''): Component | undefined {
  const view = embedNamed(name)
  return view && forScenes.has(view) ? view : undefined
}
