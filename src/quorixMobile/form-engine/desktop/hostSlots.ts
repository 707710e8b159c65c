import { inject, provide, useSlots, type Slots } from 'vue'

const HOST_SLOTS = Symbol('The slots that the host filled')

/**
 * Lets the page that contains the form display its own content in the "blank" fields. The page passes this
 * content as slots of the form. Fields in table rows get the slots, too.
 */
export const provideHostSlots = () => provide(HOST_SLOTS, useSlots())

export const useHostSlots = () => inject<Slots>(HOST_SLOTS, {})
