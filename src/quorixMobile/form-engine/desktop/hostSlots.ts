import { inject, provide, useSlots, type Slots } from 'vue'

const HOST_SLOTS = Symbol('The slots that the host filled')

/**
 * Passes the slots of the form to its fields of the type "blank", also in table rows. Such a field displays
 * content from the page that contains the form. The page passes this content to the form as a slot.
 */
export const provideHostSlots = (): void => provide(HOST_SLOTS, useSlots())

export const useHostSlots = () => inject<Slots>(HOST_SLOTS, {})
