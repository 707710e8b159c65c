// What each button id does. An id that is not named here does nothing.
import type { Action } from '@/quorixMobile/foundation/actions/action'
import { openChat } from '@/quorixMobile/foundation/actions/handlers/chat'
import { runConfigured } from '@/quorixMobile/foundation/actions/handlers/configurable'
import type { EditableTarget } from './editableTarget'
import { abortRecordFlow, showRecordFlow, startRecordFlow } from './handlers/flow'
import { createReceipt, openForm, showDataView, showPayOrders, showReaders } from './handlers/recordPanels'
import { addChildOfSettings, addFeedback, addRelatedRecord, showRelatedMenus } from './handlers/relation'
import { invite, shareAddForm, shareQuestionnaire, shareRecord } from './handlers/share'
import { applyForApproval, createTask, openMindMap } from '@/quorixMobile/foundation/actions/handlers/task'
import type { MenuTarget, RecordTarget } from '@/quorixMobile/foundation/actions/recordTarget'

const rowActions = new Map<string, Action<EditableTarget>>([
  ['205', invite],
  ['206', shareQuestionnaire],
  ['302', showRelatedMenus],
  ['1002', ({ target }) => target.edit()],
  ['1004', startRecordFlow],
  ['1008', openChat],
  ['1009', createTask],
  ['1010', ({ target }) => openMindMap(target)],
  ['1011', showRecordFlow],
  ['1013', openForm('RemindForm', 'reminded')],
  ['1015', shareRecord],
  ['1016', openForm('PublishForm', 'published')],
  ['1017', applyForApproval],
  ['1021', showPayOrders],
  ['1022', createReceipt],
  ['1099', runConfigured],
  ['2001', addChildOfSettings],
  ['2002', showReaders],
  ['3021', addRelatedRecord],
  ['30201', addFeedback('1')],
  ['30202', addFeedback('2')],
  ['30203', addFeedback('3')],
  ['30204', addFeedback('4')],
  ['30206', addFeedback('6')],
])

export const recordActions: Record<RecordTarget['place'], Map<string, Action<EditableTarget>>> = {
  row: rowActions,
  detail: new Map([...rowActions, ['1024', showDataView], ['1090', abortRecordFlow]]),
}

/** These wait for the server. While one of them is at work, none of them takes a press. */
export const sendingButtons = ['1004', '1008', '1011', '1015', '1090', '1099']

/** Of a list's title bar. */
export const menuActions = new Map<string, Action<MenuTarget>>([
  ['205', invite],
  ['1015', shareAddForm],
])
