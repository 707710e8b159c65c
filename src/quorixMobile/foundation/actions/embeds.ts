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
