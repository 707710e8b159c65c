import type { Component } from 'vue'

/**
 * The components that an administrator's settings may open, by name. Each is a `lazyView` with the props
 * `objectParam` and `menuId` and the events `close` and `refresh`. If a link of a style page can open the
 * component, it also has the events `back` and `callParentEvents`.
 * Each component sets `inheritAttrs: false`. Otherwise Vue would pass a `back` listener on to the component's
 * own page frame, and the back button would close the page without asking about unsaved input.
 */
export type Embeds = Record<string, Component>

let allowed = new Map<string, Component>()

/**
 * Sets the list of allowed components. Called once when the module starts, with the components of all
 * features.
 */
export function registerEmbeddableComponents(embeds: Embeds): void {
  allowed = new Map(Object.entries(embeds))
}

/**
 * Returns the allowed component with this name. Always use this function for a name from the server.
 * Otherwise the server could open any global component.
 */
export const embedNamed = (name = '') => allowed.get(name)

const forScenes = new WeakSet<Component>()

/**
 * Marks an allowed component that a scene may also show inside a node. There, the component gets other props:
 * `args` (the administrator's parameters), `drawMoving` (true while the user moves the diagram) and
 * `callback`. It must be harmless with any parameters.
 */
export function allowInScenes<View extends Component>(view: View): View {
  forScenes.add(view)
  return view
}

/** Returns the component with this name only if a scene may show it inside a node (see `allowInScenes`). */
export function sceneEmbedNamed(name = '') {
  const view = embedNamed(name)
  return view && forScenes.has(view) ? view : undefined
}
