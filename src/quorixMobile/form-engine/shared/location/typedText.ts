import {
  isHouseInAnotherStreet,
  isNamedAfterStreet,
  readLocation,
  type LocationValue,
} from '@/quorixMobile/foundation/map/locationValue'
import type { Field } from '../../runtime/types'

/**
 * Stores what the user types into a location field. The text is usually a name for the place that the field contains.
 * The place then keeps its position. But in two cases, the position is removed if the user types the address of a house
 * in another street:
 * - The field was filled with the position of the device. Example: the user is in the office, and types the address of a
 *   customer.
 * - The field contained the address of the place, and not a name. Example: the linked customer has moved.
 */
export function createTypedText(field: Field) {
  /** The latest place in the field. If `isRenamable`, it may get any name, also an address in another street. */
  let latest: { lat?: LocationValue['lat']; isRenamable?: boolean } = {}
  /**
   * The place that was removed when the user last changed the text (see `removePlace`). If the user changes the
   * text again before leaving the field, this place can be restored: it then has the new text and its old
   * position. Example: the user deletes the name of the place, and types another name.
   */
  let removedPlace: LocationValue | undefined

  /** Removes the whole place, including its position. Only the typed text remains. */
  function removePlace(place: LocationValue, locationName: string) {
    removedPlace = place
    document.activeElement?.addEventListener('blur', () => (removedPlace = undefined), { once: true })
    field.set({ ...readLocation(undefined), locationName })
  }

  /** Call it when another place is in the field. The text is then not combined with the removed place. */
  function notePlace({ lat }: LocationValue, isRenamable: boolean) {
    removedPlace = undefined
    latest = { lat, isRenamable }
  }

  return {
    notePlace,

    store(locationName: string) {
      const current = readLocation(field.value)
      // This place was stored, or a linked record or a script has filled it in.
      if (current.lat && current.lat !== latest.lat) notePlace(current, !isNamedAfterStreet(current))
      const place = removedPlace ?? current
      removedPlace = undefined
      const isElsewhere = !latest.isRenamable && isHouseInAnotherStreet(locationName, place)
      if (!locationName || isElsewhere) removePlace(place, locationName)
      else field.set({ ...place, locationName })
    },
  }
}
