import { allowInScenes } from '../foundation/actions/embeds'
import { homeListComponents } from './components'

export const workEmbeds = {
  RecueillirTop: allowInScenes(homeListComponents.RecueillirTop),
  RecueillirRecently: allowInScenes(homeListComponents.RecueillirRecently),
}
