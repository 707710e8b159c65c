import { isRecord } from '@/common/json'
import type { AddressParts, MapAddress, MapPoint, PlaceSuggestion } from './MapProvider'

export interface LocationValue {
  /** The coordinates. Both are empty texts if the user has not chosen a place. */
  lng: number | string
  lat: number | string
  locationName: string
  addressComponents: AddressParts
}

/**
 * Reads a stored location, and adds empty values for missing parts. If the stored value is not a location,
 * returns an empty location.
 */
export function readLocation(stored: unknown): LocationValue {
  const given = isRecord(stored) ? stored : {}
  const { locationName, addressComponents } = given
  return {
    lng: '',
    lat: '',
    ...given,
    locationName: typeof locationName === 'string' ? locationName : '',
    addressComponents: isRecord(addressComponents) ? addressComponents : {},
  }
}

/** Returns the coordinates of a location. Returns undefined if it has none. */
export function pointOf(location: LocationValue): MapPoint | undefined {
  const point = { lng: Number(location.lng), lat: Number(location.lat) }
  return location.lat && Number.isFinite(point.lng + point.lat) ? point : undefined
}

export const isEmptyLocation = (location: LocationValue) => !location.lat && !location.locationName

/**
 * Matches the address of a house, for example "江南大道588号". Does not match the name of a gate, a building or an
 * exit, for example "商业街2号门".
 */
const HOUSE = /(?:[路街巷]|大道|胡同)[\d\s-]+[号弄](?![门楼口])/

/**
 * Returns true if the text is the address of a house, but not in the street of `location`. Returns false if
 * `location` is in no street. But if its address could not be loaded, returns true for every house.
 */
export function isHouseInAnotherStreet(text: string, { addressComponents }: LocationValue): boolean {
  const { province, street } = addressComponents
  const isUnknown = !province && !street
  return HOUSE.test(text) && (isUnknown || (!!street && !text.includes(street)))
}

/** Returns true if the text of this location contains its own street, so that it is an address. */
export const isNamedAfterStreet = ({ locationName, addressComponents: { street } }: LocationValue): boolean =>
  !!street && locationName.includes(street)

/** Converts an address that the map service has found to the format in which locations are stored. */
export const locationAt = ({ point, address, parts }: MapAddress): LocationValue => ({
  ...point,
  locationName: address,
  addressComponents: parts,
})

/** Joins the parts of a suggestion to one text. The map service can find the place by this text. */
export const searchTextOf = ({
  province,
  city,
  district,
  street,
  streetNumber,
  business,
}: PlaceSuggestion): string => [province, city, district, street, streetNumber, business].join('')

/**
 * Creates the location to store after the user has chosen a suggestion. A suggestion has no coordinates and
 * often no province. So the coordinates, the province and the city come from the search result for the same
 * place.
 */
export const suggestedLocation = (
  { business, district, street, streetNumber }: PlaceSuggestion,
  { point, parts }: MapAddress,
): LocationValue => ({
  ...point,
  locationName: business,
  addressComponents: { province: parts.province, city: parts.city, district, street, streetNumber },
})
