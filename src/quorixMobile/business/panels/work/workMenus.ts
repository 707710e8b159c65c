import { useLoad } from '@/common/use/useLoad'
import { getThirdComponentById } from '@/quorixMobile/foundation/api/menuMetaApi'
import { fetchWorkView } from './workComponents'

/** As a related menu's `relationType`: it is a work component in place of records. */
export const WORK_COMPONENT = '2'

/**
 * Which component such a menu is. Its host asks as soon as it knows the menu: on a slow phone the code of the panel in
 * which the component will stand comes seconds later.
 */
export const useWorkComponent = (menuId: string) =>
  useLoad(async () => {
    const { data } = await getThirdComponentById(menuId)
    fetchWorkView(data)
    return data
  })

export type WorkComponentLoad = ReturnType<typeof useWorkComponent>
