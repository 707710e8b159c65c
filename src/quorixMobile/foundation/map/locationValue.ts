import { isRecord } from '@/common/json'
import type { AddressParts, MapAddress, MapPoint, PlaceSuggestion } from './MapProvider'

export interface LocationValue {
  /** Empty texts while no place is set. */
  lng: number | string
  lat: number | string
  locationName: string
  addressComponents: AddressParts
}

export function readLocation(stored: unknown): LocationValue {
  const location = { lng: '', lat: '', addressComponents: {}, ...(isRecord(stored) ? stored : {}) }
  const name = isRecord(stored) ? stored.locationName : ''
  return { ...location, locationName: typeof name === 'string' ? name : '' }
}

export function pointOf(location: LocationValue): MapPoint | undefined {
  const point = { lng: Number(location.lng), lat: Number(location.lat) }
  return location.lat && Number.isFinite(point.lng + point.lat) ? point : undefined
}

export const isEmptyLocation = (location: LocationValue) => !location.lat && !location.locationName

export const locationAt = ({ point, address, parts }: MapAddress): LocationValue => ({
  ...point,
  locationName: address,
  addressComponents: parts,
})

export const searchTextOf = ({ province, city, district, street, streetNumber, business }: PlaceSuggestion) =>
  [province, city, district, street, streetNumber, business].join('')

/** A suggestion has no point, and often no province: those come from the search for it. */
export const suggestedLocation = (
  { business, district, street, streetNumber }: PlaceSuggestion,
  { point, parts }: MapAddress,
): LocationValue => ({
  ...point,
  locationName: business,
  addressComponents: { province: parts.province, city: parts.city, district, street, streetNumber },
})
