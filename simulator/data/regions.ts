import { areaList } from '@vant/area-data'

const level = (names: Record<string, string>, parentOf: (code: string) => string) =>
  Object.entries(names).map(([value, label]) => ({ id: value, value, label, parent: parentOf(value) }))

/**
 * Returns all provinces, cities and districts. The code of a region begins with the digits of its parent
 * region.
 */
export function regions(): { id: string; value: string; label: string; parent: string; leaf: boolean }[] {
  const all = [
    ...level(areaList.province_list, () => ''),
    ...level(areaList.city_list, (code) => `${code.slice(0, 2)}0000`),
    ...level(areaList.county_list, (code) => `${code.slice(0, 4)}00`),
  ]
  const parents = new Set(all.map(({ parent }) => parent))
  return all.map((region) => ({ ...region, leaf: !parents.has(region.value) }))
}
