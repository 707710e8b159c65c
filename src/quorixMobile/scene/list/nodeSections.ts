import type { SceneNode } from '../core/scene'

const sections: Partial<Record<NonNullable<SceneNode['nodeType']>, 'menu' | 'apply' | 'third' | 'img'>> = {
  menu: 'menu',
  alonemenu: 'menu',
  mergeMenu: 'menu',
  apply: 'apply',
  third: 'third',
  img: 'img',
}

/**
 * Returns the menus of a merge node (one node that combines several menus). The administrator chooses the
 * layout only once, for the merge node.
 */
const menusOf = ({ options: { menuList, layoutType } }: SceneNode) =>
  (menuList ?? []).map((menu) => ({ ...menu, options: { ...menu.options, layoutType } }))

/**
 * Returns the nodes that a list shows, with the type of their section. A merge node is replaced by its menus,
 * so that each menu has a section of its own.
 */
export const nodeSections = (nodes: SceneNode[], viewId: string) =>
  nodes
    .flatMap((node) => (node.nodeType === 'merge' ? menusOf(node) : [node]))
    .flatMap((node) => {
      const section = node.nodeType && sections[node.nodeType]
      return section ? [{ node, section }] : []
    })
    // The id alone is not a unique key. Two views may contain the same id, and an old scene may contain an id twice.
    .map(({ node, section }, index) => ({ node, section, key: `${viewId} ${index} ${node.id}` }))
