import type { Directive } from 'vue'
import type { Router } from 'vue-router'
import { useModuleStore } from '../store'

/**
 * Removes the element if the user has none of the given permissions on the current route. On the route with
 * the name "a-b", the code "add" means the permission "a/b/add".
 */
export const permissionDirective = (router: Router): Directive<Element, string[] | undefined> => ({
  mounted(element, { value: codes }) {
    if (!codes?.length) return
    const page = String(router.currentRoute.value.name ?? '').replace(/-/g, '/')
    const { permissionList } = useModuleStore()
    if (!codes.some((code) => permissionList.includes(`${page}/${code}`))) element.remove()
  },
})
