import { useLoad } from '@/common/use/useLoad'
import { getSearchFormJson } from '@/quorixMobile/foundation/api/menuMetaApi'
import type { RequestOptions } from '@/quorixMobile/foundation/http/policy'
import { readDefinition } from '../core/readDefinition'

/**
 * Loads the form in which the user filters the records of a menu. The `value` is null if the menu has no such
 * form, or if `menuId` is empty.
 */
export const useFilterForm = (menuId = '', options?: RequestOptions) =>
  useLoad(
    async () =>
      (menuId ? readDefinition((await getSearchFormJson(menuId, options)).data) : undefined) ?? null,
  )
