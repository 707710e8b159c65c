import { useLoad } from '@/common/use/useLoad'
import { getSearchFormJson } from '@/quorixMobile/foundation/api/menuMetaApi'
import type { RequestOptions } from '@/quorixMobile/foundation/http/policy'
import { readDefinition } from '../core/readDefinition'

/** The form that filters a menu's records. Its `value` is null for a menu without one, or for no menu. */
export const useFilterForm = (menuId = '', options?: RequestOptions) =>
  useLoad(
    async () =>
      (menuId ? readDefinition((await getSearchFormJson(menuId, options)).data) : undefined) ?? null,
  )
