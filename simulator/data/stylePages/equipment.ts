// Pages that show the equipment samples of the style gallery in full screen.
import type { StyleSample } from '../../styleGallery/samples'
import equipment from '../../styleGallery/samples/equipment'
import equipmentSearch from '../../styleGallery/samples/equipmentSearch'
import { pinnedBar } from './customers/pieces'
import type { StylePageSeed } from './stylePages'

/** Creates a page from a sample of the style gallery. The page gets its own title bar. */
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
