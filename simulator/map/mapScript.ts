// Creates the script of the simulated map service. The script contains the source code of the functions that
// are imported here, but not the rest of their files. So these functions may only use their arguments.
import { places } from '../data/places'
import { createMapSearch } from './createMapSearch'
import { mapClasses } from './mapClasses'
import { mapControls } from './mapControls'
import { streetMapHtml } from './streetMapHtml'

export function mapScript(origin: string, callback: string): string {
  const known = JSON.stringify(places)
  return `(() => {
    const search = (${createMapSearch.toString()})(${JSON.stringify(origin)})
    const classes = (${mapClasses.toString()})(${streetMapHtml.toString()}, ${known})
    const controls = (${mapControls.toString()})(search, ${known})
    window.BMap = { ...search, ...classes, ...controls }
    window[${JSON.stringify(callback)}]?.()
  })()`
}

/**
 * Creates the simulated map service for component tests. They cannot use `mapScript`, because their document
 * does not load scripts.
 */
export function createMapForTests(origin: string) {
  const search = createMapSearch(origin)
  return { ...search, ...mapClasses(streetMapHtml, places), ...mapControls(search, places) }
}
