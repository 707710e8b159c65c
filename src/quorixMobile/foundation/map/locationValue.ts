import { isRecord } from '@/common/json'
import type { AddressParts, MapAddress, MapPoint, PlaceSuggestion } from './MapProvider'

export interface LocationValue {
  /** Longitude and latitude are empty texts if no place is chosen. */
  lng: number | string
  lat: number | string
  locationName: string
  addressComponents: AddressParts
}

/**
 * Completes a stored location with empty values. Any value that is not a location becomes an empty location.
 */
export function readLocation(stored: unknown): LocationValue {
  const location = { lng: '', lat: '', addressComponents: {}, ...(isRecord(stored) ? stored : {}) }
  const name = isRecord(stored) ? stored.locationName : ''
  return { ...location, locationName: typeof name === 'string' ? name : '' }
}

/** Returns the coordinates of a location. Returns undefined if it has none. */
export function pointOf(location: LocationValue): MapPoint | undefined {
  const point = { lng: Number(location.lng), lat: Number(location.lat) }
  return location.lat && Number.isFinite(point.lng + point.lat) ? point : undefined
}

export const isEmptyLocation = (location: LocationValue) => !location.lat && !location.locationName

/** Converts an address on the map to a location that can be stored. */
export const locationAt = ({ point, address, parts }: MapAddress): LocationValue => ({
  ...point,
  locationName: address,
  addressComponents: parts,
})

/** Returns the complete address of a suggestion, with which the map service can find it. */
export const searchTextOf = ({ province, city, district, street, streetNumber, business }: PlaceSuggestion) =>
  [province, city, district, street, streetNumber, business].join('')

/**
 * Combines a suggestion that the user has chosen with the search result for it. A suggestion has no
 * coordinates and often no province, so these come from the search result.
 */
export const suggestedLocation = (
  { business, district, street, streetNumber }: PlaceSuggestion,
  { point, parts }: MapAddress,
): LocationValue => ({
  ...point,
  locationName: business,
  addressComponents: { province: parts.province, city: parts.city, district, street, streetNumber },
})
