import { designImageUrl } from '@/common/storage/fileAddresses'
import { textIfSet, styleOf, type Look } from './boxStyles'

/**
 * Returns the CSS for a background picture. The option `name` contains the file id of the picture. The
 * options `name` + "Width" and `name` + "Height" contain its size, in percent of the box.
 */
export function designedBackgroundPicture(look: Look, name: string, businessUrl = '') {
  const picture = designImageUrl(businessUrl, textIfSet(look[name]))
  if (!picture) return {}
  const percent = (side: string) => (Number(look[name + side]) ? `${Number(look[name + side])}%` : 'auto')
  return styleOf({
    backgroundImage: `url("${picture}")`,
    backgroundSize: `${percent('Width')} ${percent('Height')}`,
    backgroundRepeat: 'no-repeat',
  })
}
