import { ref } from 'vue'
import { queryMyFocusEnterprisePage, type LinkedUnit } from '../../api/addressBookService'
import { usePages } from '../../shared/usePages'

/** The units that the user follows. Every page belongs to the name that was last searched for. */
export function useFocusUnits(name?: string) {
  const enterpriseName = ref(name)
  const list = usePages<LinkedUnit>({
    load: (paging) =>
      queryMyFocusEnterprisePage({
        ...paging,
        ...(enterpriseName.value !== undefined && { enterpriseName: enterpriseName.value }),
      }),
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
