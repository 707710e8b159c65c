// Commands for joining the alumni association and for inviting others. The names of these commands are fixed
// numbers.
import { unclaimedAlumni } from '../../../data/alumni/unclaimed'
import { ensureUnitMember } from '../../../world/membership'
import { findOrgan } from '../../../world/organs'
import { ALUMNI, findUnit } from '../../../world/units'
import { Refused } from '../../service'
import type { ModelCommand } from '../commands'

/**
 * A person's name and mobile number. One form sends `input_name` and `input_phone`, another form sends
 * `realName` and `mobile`.
 */
interface Person {
  input_name?: string
  input_phone?: string
  realName?: string
  mobile?: string
}

export default {
  '1002'(db, { enterpriseId, organId }: { enterpriseId: string; organId?: string }) {
    const unitName = findUnit(db.everywhere, enterpriseId)?.enterpriseName ?? ''
    const organName = findOrgan(db.everywhere, organId)?.organName
    return {
      config: {
        inviteTitle: `邀请你加入${organName ?? unitName}`,
        inviteDesc: '在这里找到老同学，收到母校的消息和活动邀请。',
        invitePhoto: 'school-library',
      },
      enterpriseId,
      organId,
    }
  },

  '2001'(db, { input_name, input_phone, realName = input_name, mobile = input_phone }: Person) {
    return db(unclaimedAlumni)
      .filter((one) => one.name === realName || one.mobile === mobile)
      .map(({ businessId, name, year, group, mobile: known }) => ({
        businessId,
        title: name,
        columnList: [
          { name: '毕业年级', value: year },
          { name: '班级', value: group },
          { name: '手机', value: `${known.slice(0, 3)}****${known.slice(-4)}` },
        ],
      }))
  },

  '1005'(db, { businessIds }: { businessIds: string }, { userId }) {
    const files = db(unclaimedAlumni)
    for (const id of businessIds.split(',')) {
      const index = files.findIndex(({ businessId }) => businessId === id)
      if (index < 0) throw new Refused(400, '该校友已被认领')
      files.splice(index, 1)
    }
    ensureUnitMember(db.everywhere, { userId, enterpriseId: ALUMNI })
    return null
  },
} satisfies Record<string, ModelCommand<never>>
