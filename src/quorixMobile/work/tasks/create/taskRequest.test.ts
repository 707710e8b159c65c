import { expect, test } from 'vitest'
import { moment } from '@/common/time/moment'
import { readCreateQuery, definitionOrApproverProblem, taskRequest, type TaskDraft } from './taskRequest'

const draft = (changes: Partial<TaskDraft> = {}): TaskDraft => ({
  taskTitle: '寄送合同',
  taskDesc: '一式两份',
  targetId: '',
  path: '',
  people: [
    { identityId: 'a', userName: '甲', roleType: '5', roleName: '审批人' },
    { identityId: 'b', userName: '乙', roleType: '2', roleName: '执行人' },
  ],
  startTime: moment('2025-06-18 08:30:00'),
  endTime: moment('2025-06-18 17:30:00'),
  spendTime: '',
  ...changes,
})

const plain = {
  taskTitle: '寄送合同',
  taskDesc: '一式两份',
  startTime: '2025-06-18 08:30:00',
  endTime: '2025-06-18 17:30:00',
  spendTime: '',
  executeIds: ['b'],
  trackIds: [],
  reportIds: [],
  approverIds: ['a'],
  forwardIds: [],
  taskType: '03',
  sceneDefineId: '',
  taskDefineId: '',
}

test.each([
  ['no query', {}, {}, {}, {}],
  ['a work item', { workId: 'item-2' }, { targetId: 'item-2' }, {}, { targetId: 'item-2' }],
  [
    'a parent task and a board',
    { parentTaskId: 't', boardId: 'b', listId: 'l', taskStatus: '2' },
    {},
    {},
    {
      parentTaskId: 't',
      boardId: 'b',
      listId: 'l',
      taskStatus: '2',
    },
  ],
  [
    "parameters whose empty values do not replace the user's input",
    {},
    {},
    { businessId: 'r', taskDefineId: 'd', taskTitle: '', taskDesc: null, executeIds: [], endTime: undefined },
    { businessId: 'r', taskDefineId: 'd' },
  ],
])(
  "a new task contains the user's input and the data from the URL of the page: %s",
  (_, query, changes, params, added) => {
    expect(taskRequest(draft(changes), readCreateQuery(query), params as Record<string, unknown>)).toEqual({
      ...plain,
      ...added,
    })
  },
)

test.each([
  ['', '1', ['a'], '任务无法创建'],
  ['d', '3', [], '请选择审批人'],
  ['d', '3', ['a'], ''],
  ['d', '1', [], ''],
])(
  'a task cannot be created without a type or a required approver: definition "%s", type %s, approvers %j',
  (taskDefineId, createType, approverIds, problem) => {
    const request = { ...plain, taskDefineId, approverIds }
    expect(definitionOrApproverProblem(request, readCreateQuery({ createType }))).toBe(problem)
  },
)
