import { inject, provide, useSlots, type Slots } from 'vue'

const HOST_SLOTS = Symbol('The slots that the host filled')

/**
 * Passes the slots of the form to its "blank" fields, also to those in table rows. The page that contains the
 * form fills these slots with its own content.
 */
export const provideHostSlots = () => provide(HOST_SLOTS, useSlots())

export const useHostSlots = () => inject<Slots>(HOST_SLOTS, {})
