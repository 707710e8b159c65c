import type { App } from 'vue'
import type { Router } from 'vue-router'
import { permissionDirective } from './permission'
import { resizeDirective } from './resize'

export function directiveLoader(app: App, router: Router): void {
  app.directive('permission', permissionDirective(router)).directive('resize', resizeDirective)
}
