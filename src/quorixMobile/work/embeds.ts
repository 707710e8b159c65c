import { forScenesToo } from '../foundation/actions/embeds'
import { homeListComponents } from './collection/home/components'

const { RecueillirTop, RecueillirRecently } = homeListComponents

export const workEmbeds = {
  RecueillirTop: forScenesToo(RecueillirTop),
  RecueillirRecently: forScenesToo(RecueillirRecently),
}
