// The script of the simulated map service. Its functions travel as text, so each may use only its arguments.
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

/** The same service for a component test, whose document loads no scripts. */
export function createMapService(origin: string) {
  const questions = mapQuestions(origin)
  return { ...questions, ...mapSurface(drawStreets, places), ...mapControls(questions, places) }
}
