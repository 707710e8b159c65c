import { computed, ref, shallowRef } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useLoadedList } from '@/common/use/loadedList'
import { useBusy } from '@/common/use/useBusy'
import {
  getApplicationAllMenuListById,
  getGrantApplicationlist,
  type GrantedApplication,
} from '@/quorixMobile/foundation/api/erpSceneApi'
import { modulesOf, type PaletteModule } from '../../core/palette'

/**
 * Creates an application of the palette. Its menus are loaded when the user expands it for the first time. If
 * loading fails, the next click tries again.
 */
function createApplication({ applicationId: id, applicationName: name }: GrantedApplication) {
  const isOpen = ref(false)
  const modules = shallowRef<PaletteModule[]>()
  const { busy, run } = useBusy()

  const toggle = () =>
    run(async () => {
      if (!modules.value) {
        const { data } = await getApplicationAllMenuListById(id)
        modules.value = data ? modulesOf(id, data) : []
      }
      isOpen.value = !isOpen.value
    }).catch(logUnlessShown)

  return { id, name, isOpen: computed(() => isOpen.value), modules, busy, toggle }
}

export type PaletteApplication = ReturnType<typeof createApplication>

/** Loads the applications that the user may use, and opens the first one. */
export const useExpandableApplications = (
  inOrder: (applications: GrantedApplication[]) => GrantedApplication[],
) =>
  useLoadedList(async () => {
    const { data } = await getGrantApplicationlist({ erpApplicationId: '' })
    const applications = inOrder(data ?? []).map(createApplication)
    void applications[0]?.toggle()
    return { data: applications }
  })
