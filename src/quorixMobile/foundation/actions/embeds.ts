import type { Component } from 'vue'

/**
 * Components that a designer's settings may name, each a `lazyView`. They take `objectParam` and `menuId`, and
 * raise `close` and `refresh`; opened by a link of a style page, also `back` and `callParentEvents`. Each sets
 * `inheritAttrs: false`, or the `back` of its own frame would close it without a question.
 */
export type Embeds = Record<string, Component>

let allowed = new Map<string, Component>()

/** Called at the start, with the lists of all subjects. */
export function allowEmbeds(embeds: Embeds): void {
  allowed = new Map(Object.entries(embeds))
}

/** Nothing else is ever mounted by a name from the server, not a global component either. */
export const embedNamed = (name = '') => allowed.get(name)

const forScenes = new WeakSet<Component>()

/**
 * Marks an entry of the list that a scene may show inside a node. Such a component takes `args` (the designer's
 * parameters), `drawMoving` (the diagram moves under the finger) and `callback` instead, and must do no harm
 * whatever the parameters say.
 */
export function forScenesToo<View extends Component>(view: View): View {
  forScenes.add(view)
  return view
}

export function sceneEmbedNamed(name = '') {
  const view = embedNamed(name)
  return view && forScenes.has(view) ? view : undefined
}
