import type { AdmitResult, BatchAdmitResult } from '@/quorixMobile/admissions/api/responses'
import { admissionResults } from '../../data/admissions/results'
import { now } from '../../world/clock'
import { findUser } from '../../world/roster'
import type { User } from '../../world/types'
import { defineService, ok, Refused, type Db } from '../service'

const BASE = '/erp/third/auth'

/**
 * Returns the birthday, which is part of an identity card number with 15 or 18 characters. A passport number
 * contains no birthday, so a fixed date is returned.
 */
function birthDayOf({ idCard = '' }: User) {
  const [, year = '2020', month = '06', day = '01'] =
    /^\d{6}(\d{2}|\d{4})(\d\d)(\d\d)(?:\d{3}[\dX]?)$/.exec(idCard) ?? []
  return `${year.padStart(4, '20')}-${month}-${day}`
}

/**
 * Returns the admission results of a pupil. The id of a result consists of the pupil, the type of admission,
 * the plan and the batch, as in "pupil-first/firstYear/0/1".
 */
function resultsFor(db: Db, user: User, family: string, planType: string): AdmitResult {
  const sample = db(admissionResults).find(
    (one) => one.pupil === user.loginName && one.family === family && one.planType === planType,
  )
  if (!sample) return { timeResult: { timeStartFlag: true, timeEndFlag: false }, enrollFlag: false }

  const { name, pupil, family: _, planType: __, publicationDay, firstResult, secondResult, ...flags } = sample
  if (publicationDay && now().isBefore(publicationDay))
    return { timeResult: { timeStartFlag: false, timeEndFlag: false }, enrollFlag: true }
  const student = {
    studentName: user.realName,
    studentSexName: user.userSexName,
    idCard: user.idCard,
    birthDay: birthDayOf(user),
  }
  const complete = (batchNo: string, outcome?: object): BatchAdmitResult | undefined =>
    outcome && { admitId: [pupil, family, planType, batchNo].join('/'), ...student, ...outcome }
  return { ...flags, firstResult: complete('1', firstResult), secondResult: complete('2', secondResult) }
}

/** Returns the end of the check-in time. It is different for each batch and each plan. */
const deadlineOf = (planType: string, batchNo = 0) =>
  now()
    .add(5 + batchNo * 7 + Number(planType), 'day')
    .format('M月D日17:00')

export default defineService('units', (app, db) => {
  const pupilOf = (userId: string) => {
    const user = findUser(db.everywhere, userId)
    if (!user) throw new Refused(500, '用户不存在')
    return user
  }

  app.get(`${BASE}/nonenroll/getAdmitResult/:planType`, (c) =>
    ok(resultsFor(db, pupilOf(c.var.user.userId), 'firstYear', c.req.param('planType'))),
  )
  app.get(`${BASE}/transferenroll/getAdmitResult/:planType`, (c) =>
    ok(resultsFor(db, pupilOf(c.var.user.userId), 'transfer', c.req.param('planType'))),
  )

  app.get(`${BASE}/nontime/getCheckInEndTime/:batchNo/:planType`, (c) =>
    ok(deadlineOf(c.req.param('planType'), Number(c.req.param('batchNo')))),
  )
  app.get(`${BASE}/nongovementtransfertime/getCheckInEndTime/:planType`, (c) =>
    ok(deadlineOf(c.req.param('planType'))),
  )

  app.post(`${BASE}/nongovementadmit/stuResultconfirm`, async (c) => {
    const { resultId } = await c.req.json<{ resultId: string }>()
    const [pupil, family, planType, batchNo] = resultId.split('/')
    const sample = db(admissionResults).find(
      (one) => one.pupil === pupil && one.family === family && one.planType === planType,
    )
    const outcome = batchNo === '1' ? sample?.firstResult : sample?.secondResult
    if (!outcome || pupil !== pupilOf(c.var.user.userId).loginName) throw new Refused(500, '录取结果不存在')
    outcome.resultValidationStatus = '1'
    return ok()
  })
})
