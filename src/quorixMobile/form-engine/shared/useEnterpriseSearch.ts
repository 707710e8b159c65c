import { shallowReactive } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { toast } from '@/common/ui/toast'
import { useLatest } from '@/common/use/useLatest'
import { queryRegistryCompanyByCategory } from '../runtime/api/registryDictApi'

export interface SelectedEnterprise {
  id: string
  name: string
}

interface FoundEnterprise {
  enterpriseId: string
  enterpriseName: string
}

interface EnterpriseSearch {
  text: string
  state: 'idle' | 'loading' | 'failed' | 'answered'
  results: SelectedEnterprise[]
  failure?: unknown
  handleSearch: () => Promise<void>
}

/**
 * Searches the registry for companies by name. If a search fails, the results of the previous search stay
 * visible.
 */
export function useEnterpriseSearch() {
  const latest = useLatest()
  const search = shallowReactive<EnterpriseSearch>({
    text: '',
    state: 'idle',
    results: [],
    handleSearch,
  })

  async function handleSearch(): Promise<void> {
    if (!search.text) return toast('请输入企业名称！')
    const isLatest = latest.start()
    search.state = 'loading'
    try {
      const { data } = await queryRegistryCompanyByCategory<FoundEnterprise>(search.text)
      if (!isLatest()) return
      search.results = (data ?? []).map((one) => ({ id: one.enterpriseId, name: one.enterpriseName }))
      search.state = 'answered'
    } catch (failure) {
      logUnlessShown(failure)
      if (isLatest()) Object.assign(search, { state: 'failed', failure })
    }
  }

  return search
}
