import { inject, provide, useSlots, type Slots } from 'vue'

const HOST_SLOTS = Symbol('The slots that the host filled')

/** Passes the slots that the host has filled to the form's "blank" fields, also to those in table rows. */
export const provideHostSlots = () => provide(HOST_SLOTS, useSlots())

export const useHostSlots = () => inject<Slots>(HOST_SLOTS, {})
