import type { Component } from 'vue'
import { lazyView } from '@/common/ui/lazy/lazyView'

/**
 * The components that a button's settings may name. Nothing else is ever mounted by a name from the server.
 * Each takes `objectParam` and `menuId`, and raises `close` and `refresh`.
 */
export const embeds = new Map<string, Component>([['CustomForm', lazyView(() => import('./CustomForm.vue'))]])
