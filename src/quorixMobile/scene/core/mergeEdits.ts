// Edits the menus inside a merge node (one node that combines several menus).
import type { SceneNode } from './scene'

export const mergesMenu = ({ options }: SceneNode, menuNodeId: string): boolean =>
  !!options.menuList?.some((menu) => menu.id === menuNodeId)

export const withMenus = (node: SceneNode, change: (menus: SceneNode[]) => SceneNode[]): SceneNode => ({
  ...node,
  options: { ...node.options, menuList: change(node.options.menuList ?? []) },
})

const isOther = (id: string) => (menu: SceneNode) => menu.id !== id

export const withMenuAt = (node: SceneNode, menu: SceneNode, index: number): SceneNode =>
  withMenus(node, (menus) => [...menus.slice(0, index), menu, ...menus.slice(index)])

/** Moves a menu inside its merge node. The menu is inserted before the menu that is now at `beforeIndex`. */
export const withMenuMoved = (node: SceneNode, { id }: SceneNode, beforeIndex: number): SceneNode =>
  withMenus(node, (menus) => [
    ...menus.slice(0, beforeIndex).filter(isOther(id)),
    ...menus.filter((menu) => menu.id === id),
    ...menus.slice(beforeIndex).filter(isOther(id)),
  ])

export const withoutMenu = (node: SceneNode, { id }: Pick<SceneNode, 'id'>): SceneNode =>
  withMenus(node, (menus) => menus.filter(isOther(id)))
