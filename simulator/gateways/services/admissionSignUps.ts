import type { Context } from 'hono'
import {
  admissionPlans,
  SIGN_UP_CLOSED_MESSAGE,
  LATE_PUPIL,
  signUpTermsHtml,
  type AdmissionPlan,
} from '../../data/admissions/plans'
import { admissionResults, admitAfterSignUp } from '../../data/admissions/results'
import { samplePictures } from '../../data/admissions/samplePictures'
import { NINE_YEAR_TIP, schools } from '../../data/admissions/schools'
import { storedSignUps } from '../../data/admissions/signUps'
import { newId } from '../../world/db'
import { defineService, ok, Refused, type Env } from '../service'

type Family = AdmissionPlan['family']
type SignUp = Record<string, unknown> & {
  enrollType: string
  batchNo?: string
  enrollSchoolGradeName?: string
}

/**
 * The double slash after "third" is no mistake. The client sends it in three of the paths for transfers, and
 * the simulator accepts these paths only with the double slash.
 */
const services = {
  firstYear: '/erp/third/auth/nonstuenroll',
  transfer: '/erp/third//auth/transfernonstuenroll',
}
const TRANSFER_SCHOOLS = '/erp/third/auth/transfernonstuenroll'

export default defineService('units', (app, db) => {
  function planOf(family: Family, planType: string) {
    const plan = db(admissionPlans).find((one) => one.family === family && one.planType === planType)
    if (!plan) throw new Refused(400, '报名计划不存在')
    return plan
  }

  function checkTime(c: Context<Env>, family: Family) {
    const plan = planOf(family, c.req.param('planType') ?? '')
    if (!plan.isOpen || c.var.user.userId === LATE_PUPIL)
      return ok({ allowStatus: false, allowMessage: SIGN_UP_CLOSED_MESSAGE })
    return ok({ allowStatus: true, noticeMessage: signUpTermsHtml(), batchNo: plan.batchNo })
  }
  app.get(`${services.firstYear}/getNonEnrollTimeCheck/:planType`, (c) => checkTime(c, 'firstYear'))
  app.get(`${services.transfer}/getNonTransferEnrollTimeCheck/:planType`, (c) => checkTime(c, 'transfer'))

  const storedFor = (userId: string, family: Family, { enrollType, batchNo = '' }: SignUp) =>
    db(storedSignUps).find(
      (one) =>
        one.userId === userId &&
        one.family === family &&
        one.planType === enrollType &&
        one.batchNo === batchNo,
    )

  for (const family of ['firstYear', 'transfer'] as const) {
    app.post(`${services[family]}/getStuNonEnroll`, async (c) => {
      const { userId, realName } = c.var.user
      const stored = storedFor(userId, family, await c.req.json<SignUp>())
      return ok(
        stored
          ? { ...stored.signUp, showMessStatus: true }
          : { showMessStatus: false, studentName: realName },
      )
    })
  }

  async function save(c: Context<Env>, family: Family) {
    const { userId, loginName } = c.var.user
    const signUp = await c.req.json<SignUp>()
    const school = schools.find(({ schoolId }) => schoolId === signUp.enrollSchoolId)
    if (!school || school.isFull)
      return ok({
        successFlag: false,
        noticeMessage: `${school?.schoolName ?? '该学校'}已停止接受报名，请选择其他学校。`,
      })

    const stored = storedFor(userId, family, signUp)
    const enrollId = stored?.signUp.id ?? newId(db, 'sign-up')
    // If a sign-up is changed, it must be checked again. So the result of the earlier check is deleted.
    const kept = { ...signUp, id: enrollId, auditStatus: '', auditComment: '' }
    if (stored) stored.signUp = kept
    else
      db(storedSignUps).push({
        userId,
        family,
        planType: signUp.enrollType,
        batchNo: signUp.batchNo ?? '',
        signUp: kept,
      })
    const { enrollType: planType, batchNo, enrollSchoolGradeName } = signUp
    const { schoolName: enrollSchoolName } = school
    const choice = { planType, batchNo, enrollSchoolName, enrollSchoolGradeName }
    admitAfterSignUp(db(admissionResults), { pupil: loginName, family, ...choice })
    return ok({ successFlag: true, enrollId })
  }
  app.post(`${services.firstYear}/saveStuEnrollApply`, (c) => save(c, 'firstYear'))
  app.post(`${services.transfer}/saveStuTransferEnrollApply`, (c) => save(c, 'transfer'))

  function schoolsFor(c: Context, level: 'primary' | 'middle') {
    const { districtId, schoolGradeId } = c.req.query()
    return schools
      .filter(
        (school) =>
          school.level === level &&
          (schoolGradeId === undefined
            ? school.districtIds.includes(districtId ?? '')
            : school.gradeIds.includes(schoolGradeId)),
      )
      .map(({ schoolId, schoolName, schoolRemainCount, stuEnrollCount }) => ({
        schoolId,
        schoolName,
        schoolRemainCount,
        stuEnrollCount,
      }))
  }
  const middleSchools = (c: Context) => {
    const enrollMiddleSchoolList = schoolsFor(c, 'middle')
    const nineSchoolStuFlag = enrollMiddleSchoolList.length > 1
    return ok({
      enrollMiddleSchoolList,
      nineSchoolStuFlag,
      nineSchoolStuMessage: nineSchoolStuFlag ? NINE_YEAR_TIP : '',
    })
  }
  app.get(`${services.firstYear}/getAllNonEnrollChildSchoolList`, (c) => ok(schoolsFor(c, 'primary')))
  app.get(`${services.firstYear}/getAllNonEnrollMiddleSchoolList`, middleSchools)
  app.get(`${TRANSFER_SCHOOLS}/getAllNonTransferEnrollChildSchoolList`, (c) => ok(schoolsFor(c, 'primary')))
  app.get(`${TRANSFER_SCHOOLS}/getAllNonTransferEnrollMiddleSchoolList`, middleSchools)

  app.get('/erp/third/auth/nongovementsamplepic/getSamplepicByPictype/:kind', (c) => {
    const samples = samplePictures[c.req.param('kind')]
    if (!samples) throw new Refused(400, '暂无上传示例')
    return ok({
      picUploadJson: JSON.stringify(samples.pictures.map(([img, imgTitle]) => ({ img, imgTitle }))),
      picComment: samples.comment,
    })
  })
})
