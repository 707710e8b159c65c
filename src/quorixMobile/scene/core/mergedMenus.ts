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

const withMenus = (node: SceneNode, change: (menus: SceneNode[]) => SceneNode[]): SceneNode => ({
  ...node,
  options: { ...node.options, menuList: change(node.options.menuList ?? []) },
})

const isOther = (id: string) => (menu: SceneNode) => menu.id !== id

export const withMenuAt = (node: SceneNode, menu: SceneNode, index: number) =>
  withMenus(node, (menus) => [...menus.slice(0, index), menu, ...menus.slice(index)])

/** Before the menu that now stands at `index`. */
export const withMenuMoved = (node: SceneNode, { id }: SceneNode, index: number) =>
  withMenus(node, (menus) => [
    ...menus.slice(0, index).filter(isOther(id)),
    ...menus.filter((menu) => menu.id === id),
    ...menus.slice(index).filter(isOther(id)),
  ])

export const withoutMenu = (node: SceneNode, { id }: SceneNode) =>
  withMenus(node, (menus) => menus.filter(isOther(id)))
