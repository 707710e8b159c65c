import remapping from '@jridgewell/remapping'
import MagicString from 'magic-string'
import type { Plugin } from 'vite'

/** Finds the positions in the code where an object literal begins with a spread. */
function* leadingSpreads(node: unknown): Generator<number> {
  if (!node || typeof node !== 'object') return
  const { type, properties } = node as { type?: string; properties?: { type: string; start: number }[] }
  if (type === 'ObjectExpression' && properties?.[0]?.type === 'SpreadElement') yield properties[0].start
  for (const child of Object.values(node)) yield* leadingSpreads(child)
}

/**
 * Works around a fault of Chromium 72 and 73: `{ ...reactiveRecord }` gives the right object the first time,
 * and an empty object every time after that. The fault only affects object literals that begin with the
 * spread of a proxy. So this plugin inserts an empty spread at the start of the literal. The plugin runs
 * after the minifier, which would remove the empty spread.
 */
export const spreadProxies = (): Plugin => ({
  name: 'spread-proxies',
  apply: 'build',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      for (const chunk of Object.values(bundle)) {
        if (chunk.type !== 'chunk' || !chunk.code.includes('{...')) continue
        const code = new MagicString(chunk.code)
        for (const place of leadingSpreads(this.parse(chunk.code))) code.appendLeft(place, '...{},')
        chunk.code = code.toString()

        // The insertions move the code behind them. Without this correction, the source map would name wrong lines.
        const map = bundle[chunk.sourcemapFileName ?? '']
        if (map?.type !== 'asset') continue
        const insertions = code.generateMap({ hires: true }).toString()
        map.source = remapping([insertions, String(map.source)], () => null).toString()
      }
    },
  },
})
