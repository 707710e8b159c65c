import { useLoad } from '@/common/use/useLoad'
import { getThirdComponentById } from '@/quorixMobile/foundation/api/menuMetaApi'
import { preloadWorkView } from './workComponents'

/**
 * Loads the name of the component that a menu shows instead of records. Then starts to load the code of this
 * component.
 * Call this function as soon as the menu is known. Don't wait for the panel that shows the component, because
 * on a slow phone the code of the panel is loaded seconds later.
 */
export const useWorkComponent = (menuId: string) =>
  useLoad(async () => {
    const { data } = await getThirdComponentById(menuId)
    preloadWorkView(data)
    return data
  })

export type WorkComponentLoad = ReturnType<typeof useWorkComponent>
