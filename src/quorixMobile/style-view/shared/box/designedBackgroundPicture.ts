import { designImageUrl } from '@/common/storage/fileAddresses'
import { asIs, styleOf, type Look } from './boxStyles'

/**
 * Returns the background picture whose file id is in the option `name`. Two more options, whose names end
 * with "Width" and "Height", contain its size in percent of the box.
 */
export function designedBackgroundPicture(look: Look, name: string, businessUrl = '') {
  const picture = designImageUrl(businessUrl, asIs(look[name]))
  if (!picture) return {}
  const percent = (side: string) => (Number(look[name + side]) ? `${Number(look[name + side])}%` : 'auto')
  return styleOf({
    backgroundImage: `url("${picture}")`,
    backgroundSize: `${percent('Width')} ${percent('Height')}`,
    backgroundRepeat: 'no-repeat',
  })
}
