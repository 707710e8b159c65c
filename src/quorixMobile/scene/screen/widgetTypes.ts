const screenWidgetTypes = ['scrollBoard', 'wave', 'outBorder', 'titleBorder', 'weather'] as const

/** The `nodeType` of the scene nodes that `ScreenWidget` can show. */
export type ScreenWidgetType = (typeof screenWidgetTypes)[number]

export const isScreenWidget = (nodeType: string): nodeType is ScreenWidgetType =>
  (screenWidgetTypes as readonly string[]).includes(nodeType)
