import { businessEmbeds } from './business/embeds'
import type { Embeds } from './foundation/actions/embeds'
import { membershipEmbeds } from './membership/embeds'
import { serviceEmbeds } from './services/embeds'
import { workEmbeds } from './work/embeds'

/**
 * The list of all components that the server may open by name. Each feature exports its own part of this
 * list.
 */
export const embeds: Embeds = {
  ...businessEmbeds,
  ...membershipEmbeds,
  ...serviceEmbeds,
  ...workEmbeds,
}
