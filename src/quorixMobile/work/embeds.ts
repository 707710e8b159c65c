import { homeListComponents } from './collection/home/components'

const { RecueillirTop, RecueillirRecently } = homeListComponents

export const workEmbeds = { RecueillirTop, RecueillirRecently }
