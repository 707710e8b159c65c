import { businessEmbeds } from './business/embeds'
import type { Embeds } from './foundation/actions/embeds'
import { membershipEmbeds } from './membership/embeds'
import { serviceEmbeds } from './services/embeds'
import { workEmbeds } from './work/embeds'

/** The allow-list of components that the server may name. Each subject exports its own. */
export const embeds: Embeds = {
  ...businessEmbeds,
  ...membershipEmbeds,
  ...serviceEmbeds,
  ...workEmbeds,
}
