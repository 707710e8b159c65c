import { computed, reactive, ref, shallowRef } from 'vue'
import { readJson } from '@/common/json'
import {
  getBusinessFlowJson,
  getErpSceneById,
  type ErpScene,
} from '@/quorixMobile/foundation/api/businessFlowApi'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import { scenes } from '../data/scenes/scenes'

/** How the page shows a scene: in the designer, in the designer without editing, or in the viewer. */
export type SceneMode = 'designer' | 'preview' | 'viewer'

const MASTER_MENU = {
  menuId: 'menu-customer',
  name: '客户',
  erpApplicationId: 'app-sales',
  erpApplicationName: '客户管理',
}

const newScene = (erpSceneType: string, businessType: string): ErpScene => ({
  erpSceneId: '',
  erpSceneName: '新的视图',
  erpSceneType,
  businessType,
  bindApplicationId: 'app-sales',
  partyType: '2',
})

/**
 * Provides the scene that the page shows, the choices of the developer, and a log of the events that the
 * scene has emitted.
 */
export function useTriedScene(query: Partial<Record<string, string>>) {
  const known = ref<Pick<ErpScene, 'erpSceneId' | 'erpSceneName'>[]>(scenes())
  const choice = reactive({
    sceneId: query.scene ?? '',
    mode: (query.mode ?? 'designer') as SceneMode,
    kind: query.kind ?? '2',
    style: query.style ?? '2',
    hasMasterMenu: query.master !== '0',
    recordId: query.record ?? 'customer-1',
  })
  const record = shallowRef<ErpScene>()
  /** The diagram with the data of the selected record. Only the viewer needs it. */
  const filled = shallowRef<object>()
  const openCount = ref(0)
  const log = ref<string[]>([])

  async function open() {
    filled.value = undefined
    const { sceneId, kind, style, recordId, mode } = choice
    const scene = sceneId ? (await getErpSceneById(sceneId)).data : newScene(kind, style)
    if (mode === 'viewer' && sceneId) {
      const { data } = await getBusinessFlowJson(ANY_ROUTE, recordId, sceneId)
      filled.value = readJson(data) as object
    }
    record.value = scene ?? undefined
    openCount.value++
  }

  const write = (name: string, ...args: unknown[]) =>
    log.value.push([name, ...args.map((arg) => JSON.stringify(arg)?.slice(0, 200))].join(' '))

  function takeSaved(saved: ErpScene) {
    record.value = saved
    if (!known.value.some(({ erpSceneId }) => erpSceneId === saved.erpSceneId)) known.value.push(saved)
    choice.sceneId = saved.erpSceneId
  }

  /**
   * The master menu that the designer adds if the main view of a scene has no menu yet. Undefined for stored
   * scenes with another master menu or none, for example a wall display.
   */
  const masterMenu = computed(() => {
    const { erpSceneId, masterMenuId } = record.value ?? {}
    const isWanted = erpSceneId ? masterMenuId === MASTER_MENU.menuId : choice.hasMasterMenu
    return isWanted ? MASTER_MENU : undefined
  })

  void open()
  return {
    known,
    choice,
    record,
    filled,
    openCount,
    log,
    open,
    write,
    takeSaved,
    masterMenu,
  }
}
