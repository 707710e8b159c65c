interface Canvas {
  toCenter: () => void
  place: () => void
  zoom: (step: number) => void
}

/** What any host may do to the place of a diagram. Its canvas may come late, or give way to a list. */
export const positionOperations = (canvas: () => Canvas | null | undefined) => ({
  to_center: () => canvas()?.toCenter(),
  set_location: () => canvas()?.place(),
  zoomIn: (step = 0.1) => canvas()?.zoom(step),
  zoomOut: (step = 0.1) => canvas()?.zoom(-step),
})
