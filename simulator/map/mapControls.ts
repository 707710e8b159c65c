import type { MapPoint } from '@/quorixMobile/foundation/map/MapProvider'
import type { KnownPlace } from '../data/places'
import type { createMapSearch } from './createMapSearch'
import type { DrawnMap } from './mapClasses'

/** Creates the controls that pages can place in the corners of the simulated map. */
export function mapControls({ Geolocation }: ReturnType<typeof createMapSearch>, places: KnownPlace[]) {
  const CORNERS = ['top:8px;left:8px', 'top:8px;right:8px', 'bottom:8px;left:8px', 'bottom:8px;right:8px']
  const KEY = 'display:block;min-width:32px;height:32px;border:0;background:#fff;color:#333;font-size:14px'

  function key(text: string, name: string, onTap: () => void) {
    const button = Object.assign(document.createElement('button'), { textContent: text, onclick: onTap })
    button.style.cssText = KEY
    button.setAttribute('aria-label', name)
    return button
  }

  class Control {
    box = document.createElement('div')
    constructor({ anchor }: { anchor: number }) {
      this.box.style.cssText = `position:absolute;${CORNERS[anchor]};overflow:hidden;border-radius:6px;box-shadow:0 1px 4px #0003`
    }
  }

  class NavigationControl extends Control {
    drawOn(map: DrawnMap) {
      this.box.append(
        key('+', '放大', () => map.zoomBy(1)),
        key('−', '缩小', () => map.zoomBy(-1)),
      )
      return this.box
    }
  }

  class CityListControl extends Control {
    drawOn(map: DrawnMap) {
      const list = document.createElement('select')
      list.style.cssText = KEY
      list.setAttribute('aria-label', '城市')
      for (const textContent of new Set(['城市', ...places.map(({ city }) => city)])) {
        list.append(Object.assign(document.createElement('option'), { textContent }))
      }
      list.onchange = () => map.setCenter(places.find(({ city }) => city === list.value)?.point ?? map.center)
      this.box.append(list)
      return this.box
    }
  }

  class GeolocationControl extends Control {
    listener: (found: unknown) => void = () => {}
    addEventListener = (_name: string, listener: (found: unknown) => void) => void (this.listener = listener)

    drawOn(map: DrawnMap) {
      const report = (found: unknown) => {
        if (!found) return
        map.setCenter((found as { point: MapPoint }).point)
        this.listener(found)
      }
      this.box.append(key('◎', '定位', () => new Geolocation().getCurrentPosition(report)))
      return this.box
    }
  }

  return { NavigationControl, CityListControl, GeolocationControl }
}
