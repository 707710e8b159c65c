import type { SceneNode } from './scene'

/**
 * Returns one node for each menu inside a merge node (one node that combines several menus). Menus with more
 * records come first. The layout, the font and the visibility of the title line are taken from the merge
 * node.
 */
export function mergedMenusByRecordCount({ options }: SceneNode): SceneNode[] {
  const { layoutType, hideHeaderTitle, textFontSize, textFontWeight, textColor } = options
  const shared = { layoutType, hideHeaderTitle, textFontSize, textFontWeight, textColor }
  return (options.menuList ?? [])
    .map((menu, index) => ({ menu, index }))
    .sort((a, b) => (b.menu.businessCount ?? 0) - (a.menu.businessCount ?? 0) || a.index - b.index)
    .map(({ menu }) => ({ ...menu, options: { ...menu.options, ...shared } }))
}
