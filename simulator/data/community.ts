// A residential community with a guarded gate: its residents, and who has passed the gate.
import type { YqfkUser } from '@/quorixMobile/services/gate/yqfkApi'
import { sampleTime } from '../world/clock'

export const COMMUNITY = {
  communityId: 'community-1',
  communityName: '翠湖花园',
  gateId: 'gate-east',
  gateName: '东门岗',
  templateDesc: '楼号-单元号-房号，例如 3-2-501',
}

type Resident = Required<
  Pick<YqfkUser, 'id' | 'userName' | 'mobile' | 'idCard' | 'detailsInfo' | 'auditStatus'>
>

const resident = (
  number: number,
  userName: string,
  mobile: string,
  idCard: string,
  detailsInfo: string,
  auditStatus = '1',
): Resident => ({ id: `resident-${number}`, userName, mobile, idCard, detailsInfo, auditStatus })

export const residents: Resident[] = [
  resident(1, '刘建国', '13700000101', '110101196803120011', '3-2-501'),
  resident(2, '陈秀兰', '13700000102', '110101197005230022', '3-2-501'),
  resident(3, '刘思远', '13700000103', '110101199809170033', '3-2-501'),
  resident(4, '欧阳慧敏', '13700000104', '110101198511060044', '8/1-1203'),
  resident(5, '马志强', '13700000105', '110101199002280055', '5-1-302', '0'),
  resident(6, '阿依古丽·买买提', '13700000106', '110101199207150066', '12-3-1801', ''),
]

export interface GatePassage {
  id: string
  /** Empty if the person is a visitor and not a resident. */
  residentId: string
  detailsInfo: string
  userName: string
  mobile: string
  idCard: string
  /** "1" if the person came in, "2" if the person went out. */
  ioType: string
  createDate: string
  /** "0" if the person was not let out, because somebody else of the household is outside. Otherwise "1". */
  goOutStatus: '0' | '1'
}

/**
 * Sorted by time, newest first. Somebody from the flat 8/1-1203 went out and has not come back, so nobody
 * else from this flat may go out.
 */
export function gatePassages(): GatePassage[] {
  const pass = (number: number, of: number, ioType: string, days: number, time: string): GatePassage => {
    const { id, detailsInfo, userName, mobile, idCard } = residents[of - 1]!
    const person = { residentId: id, detailsInfo, userName, mobile, idCard }
    return {
      ...person,
      id: `pass-${number}`,
      ioType,
      createDate: sampleTime(days, time),
      goOutStatus: '1',
    }
  }
  return [
    pass(5, 4, '2', -1, '18:05'),
    pass(4, 1, '1', -1, '11:40'),
    pass(3, 1, '2', -1, '09:20'),
    pass(2, 2, '1', -3, '17:32'),
    pass(1, 2, '2', -3, '16:10'),
  ]
}
