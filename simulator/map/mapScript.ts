// Creates the script of the simulated map service. The script contains the source text of the functions that
// are imported here. So each of these functions may only use its arguments.
import { places } from '../data/places'
import { drawStreets } from './drawStreets'
import { mapControls } from './mapControls'
import { mapQuestions } from './mapQuestions'
import { mapSurface } from './mapSurface'

export function mapScript(origin: string, callback: string): string {
  const known = JSON.stringify(places)
  return `(() => {
    const questions = (${mapQuestions.toString()})(${JSON.stringify(origin)})
    const surface = (${mapSurface.toString()})(${drawStreets.toString()}, ${known})
    const controls = (${mapControls.toString()})(questions, ${known})
    window.BMap = { ...questions, ...surface, ...controls }
    window[${JSON.stringify(callback)}]?.()
  })()`
}

/** Creates the same map service for a component test. The document of such a test does not load scripts. */
export function createMapService(origin: string) {
  const questions = mapQuestions(origin)
  return { ...questions, ...mapSurface(drawStreets, places), ...mapControls(questions, places) }
}
