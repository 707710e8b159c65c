import { inject, provide, useSlots, type Slots } from 'vue'

const HOST_SLOTS = Symbol('The slots that the host filled')

/** Hands the form's slots down to its "blank" fields, also to those in rows. */
export const provideHostSlots = () => provide(HOST_SLOTS, useSlots())

export const useHostSlots = () => inject<Slots>(HOST_SLOTS, {})
