import type { SceneNode } from './scene'

/**
 * The menus of a merge node as nodes of their own, those with the most records first. Layout, font and title line are
 * the merge node's.
 */
export function mergedMenus({ options }: SceneNode): SceneNode[] {
  const { layoutType, hideHeaderTitle, textFontSize, textFontWeight, textColor } = options
  const shared = { layoutType, hideHeaderTitle, textFontSize, textFontWeight, textColor }
  return (options.menuList ?? [])
    .map((menu, index) => ({ menu, index }))
    .sort((a, b) => (b.menu.businessCount ?? 0) - (a.menu.businessCount ?? 0) || a.index - b.index)
    .map(({ menu }) => ({ ...menu, options: { ...menu.options, ...shared } }))
}
