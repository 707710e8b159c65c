import {
  isHouseInAnotherStreet,
  readLocation,
  type LocationValue,
} from '@/quorixMobile/foundation/map/locationValue'
import type { Field } from '../../runtime/types'

/**
 * Stores what the user types into a location field. The text is usually a name for the place that the field contains.
 * The place then keeps its position. But if the user types the address of a house in another street, the position is
 * removed. Example: the field was filled with the position of the office, and the user types the address of a customer.
 */
export function createTypedText(field: Field) {
  const stored = readLocation(field.value)
  /**
   * The latitude of the place that may get any name, also an address in another street: the place that the user has
   * chosen, or at first a stored place without a street. It may only consist of measured coordinates, and the user adds
   * the address.
   */
  let renamableLat = stored.addressComponents.street ? undefined : stored.lat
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

  return {
    store(locationName: string) {
      const place = removedPlace ?? readLocation(field.value)
      removedPlace = undefined
      const isElsewhere = place.lat !== renamableLat && isHouseInAnotherStreet(locationName, place)
      if (!locationName || isElsewhere) removePlace(place, locationName)
      else field.set({ ...place, locationName })
    },

    /** Call it when the user has chosen another place. The text is then not combined with the removed place. */
    noteChosenPlace({ lat }: LocationValue) {
      removedPlace = undefined
      renamableLat = lat
    },
  }
}
