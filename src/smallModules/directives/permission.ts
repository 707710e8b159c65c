import type { Directive } from 'vue'
import type { Router } from 'vue-router'
import { useModuleStore } from '../store'

/** Removes the element unless the user has one of the codes on this route: "add" on "a-b" needs "a/b/add". */
export const permissionDirective = (router: Router): Directive<Element, string[] | undefined> => ({
  mounted(element, { value: codes }) {
    if (!codes?.length) return
    const page = String(router.currentRoute.value.name ?? '').replace(/-/g, '/')
    const { permissionList } = useModuleStore()
    if (!codes.some((code) => permissionList.includes(`${page}/${code}`))) element.remove()
  },
})
