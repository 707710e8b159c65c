import { readJsonRecord } from '@/common/json'
import { dataOf } from '@/smallModules/read/useReading'
import { getCategoryShowConfig } from '../../api/categoryConfigApi'
import { getEnterpriseShowConfig } from '../../api/joinApplyApi'
import type { Invitation } from './invitation'

interface InvitePage {
  /** What the unit calls its organisations. */
  organTitle?: string
  organDesc?: string
}

/** As the unit words the page. */
export async function readInvitePage({ gateway, proposal }: Invitation) {
  const text = dataOf(await getEnterpriseShowConfig(gateway, proposal.enterpriseId))
  return readJsonRecord<{ invitePage?: InvitePage }>(text)?.invitePage ?? {}
}

/** What units of this kind are called: 单位, 学校. */
export async function readUnitWord({ unit }: Invitation) {
  if (!unit.enterpriseCategory) return undefined
  const { showContent } = dataOf(await getCategoryShowConfig(unit.enterpriseCategory)) ?? {}
  return readJsonRecord<{ applyPage?: { enterpriseTitle?: string } }>(showContent)?.applyPage?.enterpriseTitle
}
