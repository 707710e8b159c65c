import { withQuery } from '@/common/http/address'
import type { LauncherGroup } from '../launcher'

const page = (name: string, query: object = {}) => withQuery(`/quorixMobile/yqfk/${name}`, query)

const info = JSON.stringify({
  id: 'pass-3',
  communityId: 'community-1',
  communityName: '翠湖花园',
  gateName: '东门岗',
  detailsInfo: '3-2-501',
  createDate: '2025-06-18 09:20:00',
  desensUserName: '刘*国',
  desensIdCard: '1101**********0011',
  desensUserMobile: '137****0101',
  goOutStatus: '1',
  goOutNotice: '核验通过，请有序通行',
})
const refused = info
  .replace('"goOutStatus":"1"', '"goOutStatus":"0"')
  .replace('核验通过，请有序通行', '该户今日已有人员外出，请劝返')

export default {
  title: '小区出入',
  subject: 'services',
  order: 3,
  entries: [
    { name: '业主出入', icon: 'manager-o', path: page('handlerout', { id: 'resident-1' }) },
    { name: '出入登记', icon: 'edit', path: page('manualregistry') },
    { name: '业主审核', icon: 'passed', path: page('auditinfo', { id: 'resident-5' }) },
    { name: '出入记录', icon: 'clock-o', path: page('recordDetail', { id: 'pass-5' }) },
    { name: '业主通行结果', icon: 'checked', path: page('inoutresult', { info }) },
    { name: '登记通行结果', icon: 'close', path: page('manualinout', { info: refused }) },
  ],
} satisfies LauncherGroup
