import { sampleTime } from '../clock'
import type { Target } from '../workTypes'
import { goals } from './goals'
import { COMPANY } from './units'
import { workPlans } from './workPlans'

const target = (itemId: string, itemName: string, details: Partial<Target>): Target => ({
  itemId,
  enterpriseId: COMPANY,
  itemName,
  itemType: '2',
  itemStatus: '2',
  itemSpeedProgress: 0,
  identityId: 'identity-wangfang',
  leaderIds: ['identity-wangfang'],
  partyIds: [],
  createDate: sampleTime(-30, '09:00'),
  itemPlanStartTime: sampleTime(-30, '00:00'),
  itemPlanEndTime: sampleTime(30, '00:00'),
  ...details,
})

export const targets = (): Target[] => [
  target('item-root', '云栖智能年度合作', { itemType: '1', itemSpeedProgress: 70, businessId: 'customer-1' }),
  target('item-1', '完成需求调研', { parentId: 'item-root', itemStatus: '3', itemSpeedProgress: 100 }),
  target('item-2', '完成年度服务合同签约', {
    parentId: 'item-root',
    itemSpeedProgress: 40,
    partyIds: ['identity-liqiang'],
  }),
  ...workPlans(),
  ...goals(),
]
