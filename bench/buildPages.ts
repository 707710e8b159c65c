import { mkdir, writeFile } from 'node:fs/promises'
import { build } from 'vite'
import { aliases, fromRoot } from '../build/paths'
import { classicScripts, componentPlugins } from '../build/plugins'
import { COMPARED_FORMS, forms } from './forms/fields'
import { handWrittenDesktop } from './forms/handWrittenDesktop'
import { handWrittenSource } from './forms/handWrittenSource'
import { OUTPUT } from './pages'

/**
 * Builds a page that only exists for the benchmark. Each page is built separately, so that it does not load
 * code that only another page needs. The groups in `build/chunks.ts` are not used, because they only fit the
 * app itself.
 */
const buildOwnPage = (name: string) =>
  build({
    configFile: false,
    root: fromRoot('bench'),
    base: './',
    logLevel: 'error',
    resolve: { alias: { ...aliases, '@handWritten': `${OUTPUT}/handWritten` } },
    plugins: [componentPlugins(), classicScripts()],
    build: {
      outDir: `${OUTPUT}/${name}`,
      emptyOutDir: true,
      rolldownOptions: { input: fromRoot(`bench/${name}/index.html`) },
    },
  })

export async function buildPages(ownPages: string[]) {
  // Makes the build use Vue's production version. Otherwise, it would use the development version, because
  // the program that runs the benchmark has changed `NODE_ENV`.
  process.env.NODE_ENV = 'production'
  await mkdir(`${OUTPUT}/handWritten/desktop`, { recursive: true })
  for (const name of COMPARED_FORMS)
    await writeFile(`${OUTPUT}/handWritten/${name}.vue`, handWrittenSource(forms[name]))

  await writeFile(`${OUTPUT}/handWritten/desktop/text200.vue`, handWrittenDesktop(forms.text200))

  await build({
    configFile: fromRoot('vite.config.ts'),
    logLevel: 'error',
    build: { outDir: `${OUTPUT}/product` },
  })
  for (const name of new Set(ownPages)) await buildOwnPage(name)
}
