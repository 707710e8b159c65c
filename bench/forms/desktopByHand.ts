import { createApp, type Component } from 'vue'
import type { Contender, MountedForm } from './fields'

const prepare: Contender = async (form) => {
  // `buildPages.ts` creates the imported file before the build, with the code from `handWrittenDesktop.ts`.
  const page = (await import(`@handWritten/desktop/${form}.vue`)) as { default: Component }
  return (host) => createApp(page.default).mount(host) as unknown as MountedForm
}

export default prepare
