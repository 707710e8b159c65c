import { allowInScenes } from '../foundation/actions/embeds'
import { homeListComponents } from './collection/home/components'

const { RecueillirTop, RecueillirRecently } = homeListComponents

export const workEmbeds = {
  RecueillirTop: allowInScenes(RecueillirTop),
  RecueillirRecently: allowInScenes(RecueillirRecently),
}
