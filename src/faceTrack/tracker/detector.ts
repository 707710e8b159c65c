export interface Rectangle {
  x: number
  y: number
  width: number
  height: number
}

export type Feature = 'face' | 'eye'

/** Finds faces or eyes in one frame of the camera. The rectangles are in pixels of that frame. */
export type Detector = (frame: ImageData, feature: Feature) => Rectangle[]

/** Loads the face detector only when it is needed, because its data is larger than the rest of the module. */
export const loadDetector = async (): Promise<Detector> => (await import('./violaJones')).detect
