// Which unit a card belongs to, and where that unit's records are.
import { alreadyShown } from '@/common/http/failure'
import { trustGateways } from '@/common/http/trustedGateways'
import { heldCard } from './cardHolder'
import { getPersonalEnterpriseCardShowMeta } from './personalCardApi'
import type { CardUnit, LoadedCard, PersonalCard } from './types'
import { queryCompanyByName, queryRegistryCompanyById, queryUserByMobile } from '@/quorixMobile/foundation/api/registryLookupApi'
