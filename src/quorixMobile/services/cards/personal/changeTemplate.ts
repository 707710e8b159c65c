import type { FormDefinition } from '@/quorixMobile/form-engine/core/types'
import { readAndTrustDefinition } from '@/quorixMobile/form-engine/host/useRestartableForm'
import { getFormJsonDataByMenuId } from '@/quorixMobile/foundation/api/menuMetaApi'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { switchPersonalCardStyle } from './personalCardApi'
import type { CardTemplate, PersonalCard } from './types'

/** Loads the form in which the owner edits a card. Every template has its own form, which belongs to a menu. */
export const loadCardForm = async (menuId = ''): Promise<FormDefinition | undefined> =>
  readAndTrustDefinition((await getFormJsonDataByMenuId(menuId)).data)

/**
 * Gives the card another template on the server. Returns the changed card and its new form, or undefined if the response
 * contains no card.
 */
export async function changeTemplate(
  { enterpriseId }: PersonalCard,
  { cardStyleId, relationMenuId }: CardTemplate,
): Promise<{ card: PersonalCard; form: FormDefinition } | undefined> {
  // The server changes the template immediately. So the new form is loaded first: if that fails, nothing
  // has changed yet.
  const form = await loadCardForm(relationMenuId)
  if (!form) throw new Error(`The menu ${relationMenuId} has no form.`)
  const { userId } = useAppStore().userInfo ?? {}
  const { data } = await switchPersonalCardStyle({ cardStyleId, enterpriseId, userId })
  // The card stays in its unit, even if the response does not name the unit.
  return data?.personalCardId ? { card: { ...data, enterpriseId }, form } : undefined
}
