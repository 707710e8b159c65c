// This package finds faces in pictures. It stores its functions and its data in a global variable.
// We do not use the package's own loop (`tracking.track`), because the function that gets the results cannot
// stop the loop.
import 'tracking'
import 'tracking/build/data/face-min.js'
import 'tracking/build/data/eye-min.js'
import type { Detector, Feature, Rectangle } from './detector'

declare const tracking: {
  ViolaJones: {
    classifiers: Record<Feature, Float64Array>
    detect(
      pixels: Uint8ClampedArray,
      width: number,
      height: number,
      initialScale: number,
      scaleFactor: number,
      stepSize: number,
      edgesDensity: number,
      classifier: Float64Array,
    ): Rectangle[]
  }
}

/**
 * The detector searches small areas of the frame first, then larger ones. This number sets the size of the
 * first areas. For faces it is larger, because a face fills a large part of the frame.
 */
const INITIAL_SCALE = { face: 4, eye: 1 }
const SCALE_FACTOR = 1.25
const STEP_SIZE = 2
const EDGES_DENSITY = 0.1

export const detect: Detector = ({ data, width, height }, feature) => {
  const { ViolaJones } = tracking
  const classifier = ViolaJones.classifiers[feature]
  return ViolaJones.detect(
    data,
    width,
    height,
    INITIAL_SCALE[feature],
    SCALE_FACTOR,
    STEP_SIZE,
    EDGES_DENSITY,
    classifier,
  )
}
