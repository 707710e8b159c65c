import { shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import type { ContactSearchConfig, DirectoryQuery } from '@/common/org/nonStaffApi'
import { dataOf } from '@/smallModules/read/useReading'
import { customModelSingleQuery, queryContactSearchConfig } from '../../api/nonStaffApi'

export interface FilterColumn {
  key: string
  name: string
  /** "list": one level of options. "area": an option and one of its children. */
  type: string
}

export interface Recommendation {
  code: string
  name: string
}

interface SearchDefinition {
  placeHolder?: string
  searchColumnList?: FilterColumn[] | null
  fastSearchColumnList?: Recommendation[] | null
}

/** How a directory is searched: whom to ask, and what the screen offers. */
export interface SearchSetUp {
  config: ContactSearchConfig
  definition: SearchDefinition
}

/** Nothing for a directory that nobody has set up. */
async function loadSetUp(directory: DirectoryQuery): Promise<SearchSetUp | undefined> {
  const config = dataOf(await queryContactSearchConfig(directory))
  if (!config) return undefined
  const { instantRoute, modelId, configCommand } = config
  const definition = dataOf(
    await customModelSingleQuery<SearchDefinition>(instantRoute, { modelId, command: configCommand }),
  )
  return definition ? { config, definition } : undefined
}

/** Asked at once. After a failure, whoever needs it next asks again. */
export function useSearchSetUp(directory: DirectoryQuery) {
  const setUp = shallowRef<SearchSetUp>()
  const failure = shallowRef<unknown>()
  let request: Promise<SearchSetUp | undefined> | undefined

  async function load() {
    failure.value = undefined
    try {
      return (setUp.value = await loadSetUp(directory))
    } catch (error) {
      request = undefined
      failure.value = error
      throw error
    }
  }

  const ready = () => (request ??= load())
  const retry = () => void ready().catch(alreadyShown)

  retry()
  return { setUp, failure, ready, retry }
}
