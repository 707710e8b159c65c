import type { RouteLocationNormalized, RouteRecordRaw } from 'vue-router'
import { queryProps } from '@/common/queryProps'
import type { ListProps } from '../list/listProps'

type Inputs = Record<string, unknown>

const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined)

/**
 * Creates a route that shows a list of records. `inputs` reads the properties of the list from the address.
 * No page component is needed, because the list handles its own back arrow.
 */
const listRoute = (
  path: string,
  inputs: (route: RouteLocationNormalized) => ListProps,
  index = 0,
): RouteRecordRaw => ({
  path,
  component: () => import('../list/FormListComponent.vue'),
  props: inputs,
  meta: { index },
})

const fromPath = ({ params }: { params: Inputs }): ListProps => ({
  menuId: textOf(params.menuId),
  childrenMenuId: textOf(params.childrenMenuId),
  resources: textOf(params.resources) ?? 'index',
})

function fromQuery(route: RouteLocationNormalized): ListProps {
  const { menuId, resources, parentBusinessId } = queryProps('menuId', 'resources', 'parentBusinessId')(route)
  return {
    menuId: menuId || undefined,
    resources: resources || undefined,
    parentBusinessId: parentBusinessId || undefined,
  }
}

// Don't add "/application/mobile/list/haveToken" here. It opens the home page of an application with the code
// "list".
export const listRoutes = [
  listRoute('/nativeload/application/list/:resources/:menuId', fromPath),
  listRoute('/nativeload/application/list/querybychild/:menuId/:childrenMenuId/:token', fromPath),
  listRoute('/application/list/querybychild/:menuId/:childrenMenuId/:token', fromPath),
  listRoute('/nativeload/application/list/querypersonal/:menuId/:token', (route) => ({
    ...fromPath(route),
    queryPersonalFlag: '1',
  })),
  // The link to a shared menu does not contain a token.
  listRoute('/application/mobile/list/:applicationId/:menuId/:token?', fromPath),
  listRoute('/application/mobile/list/:applicationId/:menuId/:resources/:token', fromPath),
  listRoute('/applicationitem/mobile/haveToken', fromQuery, 1),
]
