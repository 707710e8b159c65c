import {
  isHouseInAnotherStreet,
  isNamedAfterStreet,
  readLocation,
  type LocationValue,
} from '@/quorixMobile/foundation/map/locationValue'
import type { Field } from '../../runtime/types'

/**
 * Stores what the user types into a location field. The text is usually a name for the place that the field contains.
 * The place then keeps its position. But if the user types the address of another place, the position is removed.
 * `automaticPlace` returns the place if it is the position of the device.
 */
export function createTypedText(field: Field, automaticPlace: () => LocationValue | undefined) {
  /**
   * The place that the field contained before the user typed, if its text was its address and not a name. Undefined if
   * the user has chosen the place since the field was rendered.
   */
  let givenAddress: LocationValue | undefined
  /**
   * The latitude of the latest place. If the field contains another latitude, the user has not chosen its place: a
   * linked record, for example, has filled it in.
   */
  let latestLat: LocationValue['lat'] | undefined
  /**
   * The place that was removed when the user last changed the text (see `removePlace`). If the user changes the
   * text again before leaving the field, this place can be restored: it then has the new text and its old
   * position. Example: the user deletes the name of the place, and types another name.
   */
  let removedPlace: LocationValue | undefined

  /**
   * Returns true if the text cannot be a name for `place`, because it is an address in another street. A place that
   * somebody has chosen may get any name, with two exceptions:
   * - The field was filled in automatically. The user may be in the office and type the address of a customer. This
   *   address must not get the position of the office.
   * - The field already contained an address, for example that of the linked customer. The user may type the new
   *   address of a customer who has moved.
   */
  const isElsewhere = (text: string, place: LocationValue) =>
    [automaticPlace(), givenAddress].some((known) => known && known.lat === place.lat) &&
    isHouseInAnotherStreet(text, place)

  /** Removes the whole place, including its position. Only the typed text remains. */
  function removePlace(place: LocationValue, locationName: string) {
    removedPlace = place
    document.activeElement?.addEventListener('blur', () => (removedPlace = undefined), { once: true })
    field.set({ ...readLocation(undefined), locationName })
  }

  return {
    store(locationName: string) {
      const current = readLocation(field.value)
      if (current.lat && current.lat !== latestLat) {
        latestLat = current.lat
        givenAddress = isNamedAfterStreet(current) ? current : undefined
      }
      // If the user types the old address again, it gets its old position.
      const isOldAddress = locationName === givenAddress?.locationName && !current.lat
      const place = removedPlace ?? (isOldAddress && givenAddress ? givenAddress : current)
      removedPlace = undefined
      if (!locationName || isElsewhere(locationName, place)) removePlace(place, locationName)
      else field.set({ ...place, locationName })
    },

    /**
     * Call it when the user has chosen another place. It may then get any name, and the text is not combined with the
     * removed place.
     */
    noteChosenPlace({ lat }: LocationValue) {
      removedPlace = givenAddress = undefined
      latestLat = lat
    },
  }
}
