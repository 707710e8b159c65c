import { inject, provide, useSlots, type Slots } from 'vue'

const HOST_SLOTS = Symbol('The slots that the host filled')

/**
 * Passes the slots of the form to its fields of the type "blank", also in table rows. With these slots, the
 * page that contains the form decides what the fields display.
 */
export const provideHostSlots = (): void => provide(HOST_SLOTS, useSlots())

export const useHostSlots = () => inject<Slots>(HOST_SLOTS, {})
