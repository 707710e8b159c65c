import { sampleTime } from '../clock'
import { membersAs } from '../taskMembers'
import type { Task, WorkStatus } from '../workTypes'
import { goalTasks } from './goalTasks'
import { salesTeamTasks } from './salesTeamTasks'
import { tasksOfFirstCustomer } from './tasksOfFirstCustomer'
import { COMPANY } from './units'

/**
 * Creates the task of approving a request to use the company's seal. `number` is the number of the request in
 * `data/menus/seals.ts`.
 */
const sealFlow = (number: number, taskTitle: string, taskStatus: WorkStatus): Task => ({
  taskId: `task-seal-${number}`,
  enterpriseId: COMPANY,
  taskTitle,
  taskStatus,
  taskType: '02',
  identityId: 'identity-wangfang',
  members: membersAs('5', ['identity-zhangmin']),
  createDate: sampleTime(2 - 2 * number, '09:20'),
  businessId: `seal-${number}`,
})

export const tasks = (): Task[] => [
  sealFlow(2, '高新技术企业申报材料', '2'),
  sealFlow(3, '澄湖精密样品保密协议', '2'),
  sealFlow(4, '第二季度银行询证函', '3'),
  sealFlow(5, '办公楼续租补充协议', '4'),
  sealFlow(6, '员工在职证明', '3'),
  ...tasksOfFirstCustomer(),
  {
    taskId: 'task-delivery',
    enterpriseId: COMPANY,
    taskTitle: '云栖智能一期交付',
    taskStatus: '2',
    identityId: 'identity-wangfang',
    members: [
      ...membersAs('2', ['identity-chenjie', 'identity-wangfang']),
      ...membersAs('3', ['identity-liqiang']),
    ],
    createDate: sampleTime(-14, '10:05'),
    startTime: sampleTime(-14, '10:00'),
    endTime: sampleTime(5, '18:00'),
    businessId: 'customer-1',
    targetId: 'item-2',
  },
  ...salesTeamTasks(),
  ...goalTasks(),
]
