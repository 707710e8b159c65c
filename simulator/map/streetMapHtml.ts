import type { MapPoint } from '@/quorixMobile/foundation/map/MapProvider'
import type { KnownPlace } from '../data/places'

/**
 * Returns the HTML of a simple street map with the known places. `offsetOf` returns how many pixels a point
 * is away from the middle of the map.
 */
export function streetMapHtml(
  offsetOf: (point: MapPoint) => { x: number; y: number },
  places: KnownPlace[],
): string {
  const { x, y } = offsetOf({ lng: 120, lat: 30 })
  const block = offsetOf({ lng: 120.002, lat: 30 }).x - x
  const roads = (color: string, width: number) =>
    [0, 90].map((angle) => `linear-gradient(${angle}deg, ${color} ${width}px, transparent 0)`).join()
  const sizes = [4, 4, 1, 1].map((blocks) => `${blocks * block}px ${blocks * block}px`).join()
  const grid = `position:absolute;top:0;left:0;width:100%;height:100%;background:${roads('#fbdf9d', 8)},${roads('#fff', 4)},#edebe4;
    background-size:${sizes};background-position:calc(50% + ${x % (4 * block)}px) calc(50% + ${y % (4 * block)}px)`

  const names = places.flatMap(({ business, point }) => {
    const at = offsetOf(point)
    if (Math.abs(at.x) > 600 || Math.abs(at.y) > 300) return []
    return `<span style="position:absolute;left:calc(50% + ${at.x}px);top:calc(50% + ${at.y}px);transform:translateX(-50%);
      color:#5d6b7c;font-size:11px;white-space:nowrap">${business}</span>`
  })
  return `<div style="${grid}"></div>${names.join('')}`
}
