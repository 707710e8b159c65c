import type { MapPoint } from '@/quorixMobile/foundation/map/MapProvider'
import type { KnownPlace } from '../data/places'
import type { streetMapHtml } from './streetMapHtml'

/**
 * Creates the simulated map, its marker, and the info window above the marker. Users can tap and zoom the
 * map, but not drag it.
 */
export function mapClasses(draw: typeof streetMapHtml, places: KnownPlace[]) {
  function create(tag: string, style: string) {
    const element = document.createElement(tag)
    element.style.cssText = `position:absolute;${style}`
    return element
  }

  class Point {
    lng: number
    lat: number
    constructor(lng: number, lat: number) {
      this.lng = lng
      this.lat = lat
    }
  }

  class InfoWindow {
    element = create(
      'div',
      'bottom:38px;width:max-content;max-width:170px;padding:6px 28px 6px 10px;border-radius:6px;background:#fff;box-shadow:0 1px 6px #0003;font-size:13px;line-height:18px;overflow-wrap:break-word;transform:translateX(-50%)',
    )
    redraw = () => {}
    constructor(content: HTMLElement | string) {
      const close = create(
        'button',
        'top:0;right:0;width:28px;height:30px;border:0;background:none;color:#888',
      )
      close.textContent = '×'
      close.setAttribute('aria-label', '关闭标注')
      close.onclick = () => this.element.remove()
      // Inserts a text as HTML, as the real map does. Texts from other people may contain scripts, so the
      // page must escape them first. If a page forgets this, the tests notice it.
      if (typeof content === 'string') this.element.innerHTML = content
      else this.element.append(content)
      this.element.append(close)
    }
  }

  class Marker {
    element = create('div', '')
    pin = create(
      'i',
      'left:-11px;bottom:4px;width:12px;height:12px;border:5px solid #e5484d;border-radius:50% 50% 50% 0;background:#fff;transform:rotate(-45deg)',
    )
    point: MapPoint
    addEventListener = (name: string, listener: () => void) => this.pin.addEventListener(name, listener)
    openInfoWindow = (bubble: InfoWindow) => this.element.append(bubble.element)
    constructor(point: MapPoint) {
      this.point = point
      this.element.append(this.pin)
    }
  }

  class Map {
    element: HTMLElement
    streets = create('div', 'top:0;left:0;width:100%;height:100%')
    markers: Marker[] = []
    center = { lng: 0, lat: 0 }
    zoom = 16

    constructor(element: HTMLElement) {
      this.element = element
      element.style.cssText = 'position:relative;overflow:hidden'
      element.append(this.streets)
    }

    pixelsPerDegree = () => 2 ** this.zoom * 0.5

    offsetOf = ({ lng, lat }: MapPoint) => ({
      x: (lng - this.center.lng) * this.pixelsPerDegree(),
      y: (this.center.lat - lat) * this.pixelsPerDegree(),
    })

    centerAndZoom(center: MapPoint, zoom: number) {
      this.center = center
      this.zoom = Math.min(19, Math.max(13, zoom))
      this.streets.innerHTML = draw(this.offsetOf, places)
      for (const { element, point } of this.markers) {
        const { x, y } = this.offsetOf(point)
        Object.assign(element.style, { left: `calc(50% + ${x}px)`, top: `calc(50% + ${y}px)` })
      }
    }

    setCenter = (center: MapPoint) => this.centerAndZoom(center, this.zoom)
    zoomBy = (steps: number) => this.centerAndZoom(this.center, this.zoom + steps)
    // The mouse wheel does not zoom the map, because on a computer users scroll the page with it.
    enableScrollWheelZoom = () => {}
    addControl = (control: { drawOn(map: Map): HTMLElement }) => this.element.append(control.drawOn(this))

    addOverlay(marker: Marker) {
      this.markers.push(marker)
      this.streets.after(marker.element)
      this.zoomBy(0)
    }

    clearOverlays = () => this.markers.splice(0).forEach(({ element }) => element.remove())

    addEventListener(name: 'click', listener: (event: { point: MapPoint }) => void) {
      this.streets.addEventListener(name, ({ clientX, clientY }) => {
        const { x, y, width, height } = this.element.getBoundingClientRect()
        const lng = this.center.lng + (clientX - x - width / 2) / this.pixelsPerDegree()
        const lat = this.center.lat - (clientY - y - height / 2) / this.pixelsPerDegree()
        listener({ point: new Point(Number(lng.toFixed(6)), Number(lat.toFixed(6))) })
      })
    }
  }

  return { Point, InfoWindow, Marker, Map }
}

export type DrawnMap = InstanceType<ReturnType<typeof mapClasses>['Map']>
