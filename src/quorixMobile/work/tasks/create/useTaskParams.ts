import { computed, ref, shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { useLatest } from '@/common/use/useLatest'
import { getParamForCreateTask } from '@/quorixMobile/foundation/api/businessApi'
import {
  getBoardTaskSceneDefineDetails,
  getChildrenTaskDefineList,
  getParamForCreateOtherTask,
  getSceneDefine,
  getSceneTaskDefine,
} from '@/quorixMobile/foundation/api/taskApi'
import type { ChildTaskDefine } from '@/quorixMobile/foundation/types/task'
import { onlyGiven, type CreateQuery, type TaskCreateParams } from './taskRequest'

const ORDINARY: ChildTaskDefine = { childrenName: '普通任务', childrenSceneId: '-1' }

async function plainParams(): Promise<TaskCreateParams> {
  const { sceneDefineId, taskDefineId } = (await getBoardTaskSceneDefineDetails()).data ?? {}
  return { sceneDefineId, taskDefineId }
}

async function recordParams({ instantRoute, businessId, workId, childrenSceneId }: CreateQuery) {
  const answer =
    childrenSceneId && !workId
      ? await getParamForCreateOtherTask(instantRoute, businessId, childrenSceneId)
      : await getParamForCreateTask(instantRoute, businessId)
  return (answer.data ?? {}) as TaskCreateParams
}

/** The types that the record's definition offers, and what it adds to the parameters. */
async function typesOf(taskDefineId: string) {
  const [children, definition] = await Promise.all([
    getChildrenTaskDefineList(taskDefineId),
    getSceneTaskDefine(taskDefineId),
  ])
  const types = children.data ?? []
  const { sceneId, taskType } = definition.data ?? {}
  return { types, added: { sceneDefineId: sceneId, taskType: types.length ? taskType : '03' } }
}

/** The parameters that the server wants back with a new task, and the type that the user chooses among its own. */
export function useTaskParams(query: CreateQuery) {
  /** Those of an ordinary task: what "普通任务" leads back to. */
  const ordinary = shallowRef<TaskCreateParams>()
  const types = shallowRef<ChildTaskDefine[]>([])
  const chosen = shallowRef({ type: ORDINARY, params: {} })
  const isChoosing = ref(false)
  const latest = useLatest()

  async function load() {
    if (!query.businessId || !query.instantRoute) {
      ordinary.value = await plainParams()
      return
    }
    const params = await recordParams(query)
    if (params.taskDefineId) {
      const { types: offered, added } = await typesOf(params.taskDefineId)
      Object.assign(params, onlyGiven(added))
      types.value = [ORDINARY, ...offered]
    }
    ordinary.value = params
  }

  let loading: Promise<void> | undefined
  let choosing: Promise<void> | undefined

  /** Joins a load under way; after a failed one it tries again. */
  const loaded = () =>
    ordinary.value
      ? Promise.resolve()
      : (loading ??= load().finally(() => {
          loading = undefined
        }))

  async function request(type: ChildTaskDefine): Promise<TaskCreateParams> {
    if (type.childrenSceneId === ORDINARY.childrenSceneId) return {}
    const { startTaskDefineId } = (await getSceneDefine(type.childrenSceneId)).data ?? {}
    return { taskDefineId: startTaskDefineId, sceneDefineId: type.childrenSceneId }
  }

  /** The field changes with the answer, so that it always names the type that will be made. */
  function choose(type: ChildTaskDefine) {
    const isLatest = latest.start()
    isChoosing.value = true
    choosing = request(type)
      .then((params) => {
        if (isLatest()) chosen.value = { type, params }
      })
      .finally(() => {
        if (!isLatest()) return
        isChoosing.value = false
        choosing = undefined
      })
    choosing.catch(alreadyShown)
  }

  /** Fails when the parameters cannot be had, also those of a type that was chosen a moment ago. */
  async function settled(): Promise<TaskCreateParams> {
    await Promise.all([loaded(), choosing])
    return { ...ordinary.value, ...chosen.value.params }
  }

  void loaded().catch(alreadyShown)

  return { types, type: computed(() => chosen.value.type), isChoosing, choose, settled }
}
