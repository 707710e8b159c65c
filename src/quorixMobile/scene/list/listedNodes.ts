import type { SceneNode } from '../core/scene'

const sections: Partial<Record<NonNullable<SceneNode['nodeType']>, 'menu' | 'apply' | 'third' | 'img'>> = {
  menu: 'menu',
  alonemenu: 'menu',
  mergeMenu: 'menu',
  apply: 'apply',
  third: 'third',
  img: 'img',
}

/** The nodes that a list shows, each with its kind of section. A merge node is one section for each of its menus. */
export const listedNodes = (nodes: SceneNode[], viewId: string) =>
  nodes
    .flatMap((node) => (node.nodeType === 'merge' ? (node.options.menuList ?? []) : [node]))
    .flatMap((node) => {
      const section = node.nodeType && sections[node.nodeType]
      return section ? [{ node, section }] : []
    })
    .map(({ node, section }, index, all) => {
      // Two views may hold the same ids, and an old scene one id twice.
      const isFirst = all.findIndex((other) => other.node.id === node.id) === index
      return { node, section, key: `${viewId} ${node.id || index}${isFirst ? '' : index}` }
    })
