import { schoolSite, type NavigationNode } from '../../data/navigation'
import { defineService, ok, errorResponse } from '../service'

const NAVIGATION = '/basic/unauth/style/navigation'

/** Returns the path from the root to a node. The path is empty if the node does not exist. */
function pathTo(id: string, from = schoolSite): NavigationNode[] {
  if (from.id === id) return [from]
  const below = from.children?.flatMap((child) => pathTo(id, child)) ?? []
  return below.length ? [from, ...below] : []
}

const levelsBelow = ({ children }: NavigationNode, depth: number): NavigationNode[] | undefined =>
  depth > 0 ? children?.map((child) => ({ ...child, children: levelsBelow(child, depth - 1) })) : undefined

export default defineService('units', (app) => {
  app.post(`${NAVIGATION}/queryNavigationTree`, async (c) => {
    const { navigationId, depth } = await c.req.json<{ navigationId: string; depth: number }>()
    const root = pathTo(navigationId).at(-1)
    return root ? ok(levelsBelow(root, Number(depth) || Infinity)) : errorResponse(400, '导航不存在')
  })

  app.get(`${NAVIGATION}/crumb/:id/:indexFlag`, (c) => {
    const withHome = ['1', 'true'].includes(c.req.param('indexFlag'))
    const path = pathTo(c.req.param('id')).slice(withHome ? 0 : 1)
    return ok(path.map((node) => ({ ...node, name: node.navName, children: undefined })))
  })
})
