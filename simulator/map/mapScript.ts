// Creates the script of the simulated map service. The script contains the source text of the functions that
// are imported here. So each of these functions may only use its arguments.
import { places } from '../data/places'
import { createMapSearch } from './createMapSearch'
import { mapControls } from './mapControls'
import { mapClasses } from './mapClasses'
import { streetMapHtml } from './streetMapHtml'

export function mapScript(origin: string, callback: string): string {
  const known = JSON.stringify(places)
  return `(() => {
    const search = (${createMapSearch.toString()})(${JSON.stringify(origin)})
    const surface = (${mapClasses.toString()})(${streetMapHtml.toString()}, ${known})
    const controls = (${mapControls.toString()})(search, ${known})
    window.BMap = { ...search, ...surface, ...controls }
    window[${JSON.stringify(callback)}]?.()
  })()`
}

/** Creates the same map service for a component test. The document of such a test does not load scripts. */
export function createMapForTests(origin: string) {
  const search = createMapSearch(origin)
  return { ...search, ...mapClasses(streetMapHtml, places), ...mapControls(search, places) }
}
