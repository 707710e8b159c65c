import { whileLoading } from '@/common/ui/loading/loading'
import { getSceneDiagramById } from '@/quorixMobile/foundation/api/businessApi'
import { showFlowPicture } from '@/quorixMobile/foundation/work/showFlowPicture'

export async function showFlowPictureOfMenu(route: string, menuId: string) {
  const { data } = await whileLoading(() => getSceneDiagramById(route, menuId))
  showFlowPicture(data)
}
