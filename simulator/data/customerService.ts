import type { CustomServiceGroup } from '@/quorixMobile/foundation/api/customServiceApi'
import { COMPANY, SCHOOL } from '../world/units'

export interface ServiceGroup extends CustomServiceGroup {
  groupId: string
  /** The identity of the employee who receives the visitors' messages. */
  agentId: string
}

const staff = (...people: [name: string, id: string][]) =>
  JSON.stringify(people.map(([name, id]) => ({ identityId: id, userName: name, identityName: name })))

/** Units that are not listed here have no customer service. */
export const serviceGroups: ServiceGroup[] = [
  {
    groupId: 'service-group-company',
    enterpriseId: COMPANY,
    customName: '青禾科技客服',
    csSessionId: 'service-company',
    customMobile: '4008001234',
    customTime: '工作日 9:00-18:00',
    welcomeMessage: '您好，很高兴为您服务！',
    identityListJson: staff(['张敏', 'identity-zhangmin'], ['李强', 'identity-liqiang']),
    customPhoto: 'portrait-woman-2',
    agentId: 'identity-zhangmin',
  },
  // This group has no phone number, so visitors can only write to it.
  {
    groupId: 'service-group-school',
    enterpriseId: SCHOOL,
    customName: '明德中学招生咨询',
    csSessionId: 'service-school',
    identityListJson: staff(['周文', 'identity-zhouwen']),
    agentId: 'identity-zhouwen',
  },
]

/** The page on which a company or school presents itself. The key is the id of the company or school. */
export const unitCards: Record<string, string | undefined> = {
  [COMPANY]: 'style-unit-card-company',
  [SCHOOL]: 'style-unit-card-school',
}
