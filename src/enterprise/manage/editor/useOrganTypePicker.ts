import { ref, shallowRef } from 'vue'
import { toast } from '@/common/ui/toast'
import { organApi } from '@/smallModules/api/unitGatewayApi'
import { useSending } from '@/smallModules/responses'

interface TypeChoice {
  name: string
  value: string
}

/**
 * Lets the user choose an organisation's type. The types are loaded when the user opens the list for the
 * first time. Later they are only loaded again if the list is still empty.
 */
export function useOrganTypePicker() {
  const types = shallowRef<TypeChoice[]>([])
  const isChoosing = ref(false)
  const { ask } = useSending()

  async function choose() {
    if (!types.value.length)
      await ask(organApi.listAllOrganTypes, (answer) => {
        types.value = (answer.data ?? []).map(({ id, organTypeName }) => ({ name: organTypeName, value: id }))
        if (!types.value.length) toast('暂未找到任何机构类型')
      })
    isChoosing.value = types.value.length > 0
  }

  return { types, isChoosing, choose }
}
