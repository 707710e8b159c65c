import { queryUnauthTaskById } from '@/quorixMobile/foundation/api/workAssembleApi'
import type { WorkMoreAction } from '../core/moreGroups'
import { addEntry, addRelatedRecord, chooseRelatedMenu, openBusinessGuide } from './related'
import { runTaskAction } from './runTaskAction'
import type { WorkAction, WorkTools } from './workAction'

/** The buttons whose outcome the list must show. */
export type MarkActions = Record<'top' | 'deleteItem' | 'follow', WorkAction>

const ACTIONS_BY_ID = new Map([
  ['30201', addEntry('comment')],
  ['30202', addEntry('summary')],
  ['30203', addEntry('notice')],
  ['30204', addEntry('report')],
  ['30206', addEntry('dispatch')],
  ['businessGuide', openBusinessGuide],
])

/** A row doesn't hold all members of its task. */
const membersOf = async (taskId: string, { send, hasMovedOn }: WorkTools) => {
  const { data } = await send(queryUnauthTaskById(taskId))
  return hasMovedOn() ? undefined : (data?.taskUserList ?? [])
}

/** What a button of the more sheet does. A task's action has its address as id, which may be any word. */
export function actionOf(button: WorkMoreAction, marks: MarkActions): WorkAction {
  const { buttonId = '', buttonType } = button
  if (buttonType === 'more-business') return chooseRelatedMenu
  const known = buttonId === 'top' ? marks.top : ACTIONS_BY_ID.get(buttonId)
  if (known) return known
  if (buttonType === 'taskAction')
    return ({ workId }, tools) =>
      runTaskAction(button, workId, { prefers: 'page', members: () => membersOf(workId, tools) })
  if (buttonId === 'deleteItem' || buttonId === 'follow') return marks[buttonId]
  return addRelatedRecord(button.relationMenuId)
}
