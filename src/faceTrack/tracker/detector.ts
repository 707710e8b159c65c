export interface Rectangle {
  x: number
  y: number
  width: number
  height: number
}

export type Feature = 'face' | 'eye'

/** Finds faces or eyes in one frame, and answers in that frame's pixels. */
export type Detector = (frame: ImageData, feature: Feature) => Rectangle[]

/** The cascades weigh more than all the rest of the module. */
export const loadDetector = async (): Promise<Detector> => (await import('./violaJones')).detect
