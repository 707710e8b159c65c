// The gallery's equipment samples as pages of their own, on the whole screen.
import equipment from '../../styleGallery/samples/equipment'
import equipmentSearch from '../../styleGallery/samples/equipmentSearch'
import type { StyleSample } from '../../styleGallery/samples'
import { topBar } from './customers/pieces'
import type { StylePageSeed } from './stylePages'

const page = (styleId: string, { name, definition: { list = [], config } }: StyleSample): StylePageSeed => ({
  styleId,
  styleName: name,
  definition: {
    list: [topBar(name, []), ...list],
    config: { ...config, eventScript: [{ key: 'back', func: 'return' }, ...(config?.eventScript ?? [])] },
  },
})

export default [page('style-equipment', equipment), page('style-equipment-search', equipmentSearch)]
