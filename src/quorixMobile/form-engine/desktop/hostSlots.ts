import { inject, provide, useSlots, type Slots } from 'vue'

const HOST_SLOTS = Symbol('The slots that the host filled')

/**
 * A form can have fields of the type "blank". The page that contains the form decides what they display. It
 * passes this content as slots of the form. "Blank" fields in table rows get the slots, too.
 */
export const provideHostSlots = () => provide(HOST_SLOTS, useSlots())

export const useHostSlots = () => inject<Slots>(HOST_SLOTS, {})
