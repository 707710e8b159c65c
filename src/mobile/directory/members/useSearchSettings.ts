import { shallowRef } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import type { ContactSearchConfig, DirectoryQuery } from '@/common/org/nonStaffApi'
import { dataOf } from '@/smallModules/read/useReading'
import { customModelSingleQuery, queryContactSearchConfig } from '../../api/nonStaffApi'

export interface FilterColumn {
  key: string
  name: string
  /**
   * "list": the options are a single list. "area": the user chooses an option, and then one of its children.
   */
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

/**
 * The settings for searching a directory. `config` is needed for the requests, `definition` describes the
 * filters and recommended searches.
 */
export interface SearchSetUp {
  config: ContactSearchConfig
  definition: SearchDefinition
}

/** Returns undefined if the directory is not set up on the server. */
async function loadSetUp(directory: DirectoryQuery): Promise<SearchSetUp | undefined> {
  const config = dataOf(await queryContactSearchConfig(directory))
  if (!config) return undefined
  const { instantRoute, modelId, configCommand } = config
  const definition = dataOf(
    await customModelSingleQuery<SearchDefinition>(instantRoute, { modelId, command: configCommand }),
  )
  return definition ? { config, definition } : undefined
}

/**
 * Loads the settings for searching a directory. The first request is sent immediately. If it fails, the next
 * call of `ready` or `retry` sends it again.
 */
export function useSearchSettings(directory: DirectoryQuery) {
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
  const retry = () => void ready().catch(logUnlessShown)

  retry()
  return { setUp, failure, ready, retry }
}
