// Connects button ids with actions that are implemented in other files.
import { openRecordChat } from '@/quorixMobile/foundation/actions/handlers/chat'
import { runConfigured } from '@/quorixMobile/foundation/actions/handlers/configurable'
import { applyForApproval, createTask, openMindMap } from '@/quorixMobile/foundation/actions/handlers/task'
import type { ButtonEntry } from '../buttonEntry'

export const basicButtons: ButtonEntry[] = [
  { id: '1002', action: ({ target }) => target.edit() },
  { id: '1008', action: openRecordChat, sends: true },
  { id: '1009', action: createTask },
  { id: '1010', action: ({ target }) => openMindMap(target) },
  { id: '1017', action: applyForApproval },
  { id: '1099', action: runConfigured, sends: true },
]
