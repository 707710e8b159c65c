// The gallery's equipment samples as pages of their own, on the whole screen.
import type { StyleSample } from '../../styleGallery/samples'
import equipment from '../../styleGallery/samples/equipment'
import equipmentSearch from '../../styleGallery/samples/equipmentSearch'
import { pinnedBar } from './customers/pieces'
import type { StylePageSeed } from './stylePages'

export const samplePage = (
  styleId: string,
  { name, definition: { list = [], config } }: Pick<StyleSample, 'name' | 'definition'>,
): StylePageSeed => ({
  styleId,
  styleName: name,
  definition: {
    list: [...pinnedBar(name, []), ...list],
    config: { ...config, eventScript: [{ key: 'back', func: 'return' }, ...(config?.eventScript ?? [])] },
  },
})

export default [
  samplePage('style-equipment', equipment),
  samplePage('style-equipment-search', equipmentSearch),
]
