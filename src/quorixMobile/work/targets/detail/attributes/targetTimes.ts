import {
  setItemAttrEndTime,
  setItemAttrFinishedTime,
  setItemAttrStartTime,
} from '@/quorixMobile/foundation/api/targetApi'

export const targetTimes = {
  itemPlanStartTime: {
    label: '计划开始时间：',
    title: '请选择开始时间',
    save: (itemId: string, itemPlanStartTime: string) => setItemAttrStartTime({ itemId, itemPlanStartTime }),
  },
  itemPlanEndTime: {
    label: '计划结束时间：',
    title: '请选择结束时间',
    save: (itemId: string, itemPlanEndTime: string) => setItemAttrEndTime({ itemId, itemPlanEndTime }),
  },
  itemFinishedTime: {
    label: '目标完成时间：',
    title: '请选择完成时间',
    save: (itemId: string, itemFinishedTime: string) => setItemAttrFinishedTime({ itemId, itemFinishedTime }),
  },
}
