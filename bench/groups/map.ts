// Checks that a form without a location field loads no code for maps.
import type { Device } from '../device'
import type { Figure } from '../figures'
import { kilobytes, scriptsOf } from '../scriptCode'

/**
 * Texts by which code for maps can be found in a script. Minifying does not change them. They are from the
 * map's adapter, from its loader and from the location field.
 */
const MAP_CODE = /GeolocationControl|onMapServiceReady|查看地图/

export default async function measureMapCode(device: Device): Promise<Figure[]> {
  const mapCodeOf = async (menuId: string) =>
    kilobytes(await scriptsOf(device, `/nativeload/businessAdd/${menuId}/2`, '.wq-field'), MAP_CODE)

  const name = 'kB of map code: a form without a map, against one with'
  const [ours, against] = [await mapCodeOf('menu-seal'), await mapCodeOf('menu-repair')]
  return [{ name, ours: [ours], against: [against], goal: 0 }]
}
