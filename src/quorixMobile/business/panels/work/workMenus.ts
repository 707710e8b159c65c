import { useLoad } from '@/common/use/useLoad'
import { getThirdComponentById } from '@/quorixMobile/foundation/api/menuMetaApi'
import { preloadWorkView } from './workComponents'

/** The `relationType` of a related menu that shows a work component instead of records. */
export const WORK_COMPONENT = '2'

/**
 * Asks the server which work component a menu shows, and then starts to load the code of this component. Call
 * this function as soon as the menu is known. Don't call it from the panel around the component: on a slow
 * phone, the code of the panel arrives seconds later.
 */
export const useWorkComponent = (menuId: string) =>
  useLoad(async () => {
    const { data } = await getThirdComponentById(menuId)
    preloadWorkView(data)
    return data
  })

export type WorkComponentLoad = ReturnType<typeof useWorkComponent>
