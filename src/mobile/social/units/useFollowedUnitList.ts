import { ref } from 'vue'
import { queryMyFocusEnterprisePage, type LinkedUnit } from '../../api/addressBookService'
import { usePages } from '../../shared/usePages'

/**
 * Loads the units that the user follows, page by page. After a call of `search`, the list contains only units
 * whose name contains the given text.
 */
export function useFollowedUnitList(name?: string) {
  const enterpriseName = ref(name)
  const list = usePages<LinkedUnit>({
    load: (paging) => queryMyFocusEnterprisePage({ ...paging, enterpriseName: enterpriseName.value }),
    failureText: '获取关注的单位列表失败',
    keyOf: ({ enterpriseId }) => enterpriseId,
  })

  function search(text: string) {
    enterpriseName.value = text
    list.clear()
    return list.reload()
  }

  return { list, search }
}
