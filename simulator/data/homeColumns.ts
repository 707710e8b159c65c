import type { HomeColumn } from '@/quorixMobile/foundation/api/erpSceneApi'

export const homeColumns = (): HomeColumn[] => [
  { moduleId: 'column-today', moduleName: '今日工作' },
  { moduleId: 'column-sales', moduleName: '销售看板' },
  { moduleId: 'column-team', moduleName: '团队协作' },
]

/**
 * The diagrams (scenes) that users have added to a column of their home screen. There are none at the start.
 */
export const scenesInHomeColumns = (): ({ moduleId: string; identityId: string } & Record<
  string,
  unknown
>)[] => []
