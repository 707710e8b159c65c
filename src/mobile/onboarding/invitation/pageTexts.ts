import { readJsonRecord } from '@/common/json'
import { dataOf } from '@/smallModules/read/useReading'
import { getCategoryShowConfig } from '../../api/categoryConfigApi'
import { getEnterpriseShowConfig } from '../../api/joinApplyApi'
import type { Invitation } from './invitation'

interface InvitePage {
  /** The unit's own word for its organisations. */
  organTitle?: string
  organDesc?: string
}

/** Loads the texts that the unit has configured for the page of an invitation. */
export async function readInvitePageTexts({ gateway, proposal }: Invitation): Promise<InvitePage> {
  const text = dataOf(await getEnterpriseShowConfig(gateway, proposal.enterpriseId))
  return readJsonRecord<{ invitePage?: InvitePage }>(text)?.invitePage ?? {}
}

/** Loads the word for this kind of unit, such as 单位 or 学校. Undefined if none is configured. */
export async function readUnitWord({ unit }: Invitation): Promise<string | undefined> {
  if (!unit.enterpriseCategory) return undefined
  const { showContent } = dataOf(await getCategoryShowConfig(unit.enterpriseCategory)) ?? {}
  return readJsonRecord<{ applyPage?: { enterpriseTitle?: string } }>(showContent)?.applyPage?.enterpriseTitle
}
