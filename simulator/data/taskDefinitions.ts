import type { ChildTaskDefine } from '@/quorixMobile/foundation/types/task'

/** The task definition of a menu; most have none. */
export const taskDefineIds: Record<string, string | undefined> = { 'menu-customer': 'define-customer' }

export const childTaskDefines: Record<string, ChildTaskDefine[] | undefined> = {
  'define-customer': [
    { childrenName: '上门拜访', childrenSceneId: 'scene-visit' },
    { childrenName: '售后回访', childrenSceneId: 'scene-follow-up' },
  ],
}
