import { sampleTime } from '@simulator/world/clock'
import type { Frame } from 'playwright-core'
import { expect } from 'vitest'
import { see, seeNo, tap, test } from './driver/journey'

const picture = (name: string) => ({ name, mimeType: 'image/png', buffer: Buffer.from(name) })

const fieldsLabelled = (page: Frame, label: string) =>
  page.locator('.van-field').filter({ has: page.getByText(label, { exact: true }) })

/**
 * Selects an entry in the wheels of a field. If several fields have the same label, `place` is the position
 * of the field among them.
 */
async function pick(page: Frame, label: string, entry: string, place = 0) {
  await fieldsLabelled(page, label).nth(place).click()
  await tap(page, entry)
  await tap(page, '确认')
  await page.locator('.wheel-sheet').filter({ visible: true }).waitFor({ state: 'hidden' })
}

const type = (page: Frame, label: string, text: string, place = 0) =>
  fieldsLabelled(page, label).nth(place).locator('input, textarea').fill(text)

const addPictures = (page: Frame, label: string, ...names: string[]) =>
  page
    .locator('.picture-field', { hasText: label })
    .locator('input[type=file]')
    .setInputFiles(names.map(picture))

async function confirmSignUp(page: Frame) {
  await see(page, '监护人与学生关系证明')
  await tap(page, '确认报名')
  await see(page, '请确认报名信息')
  await tap(page, '确认')
}

const TITLE = 'a parent can choose another school if the first one is full'

test(TITLE, async ({ phone, backend, startClockAt }) => {
  const page = await phone.launch('小学转学报名')
  await tap(page, '我已认真阅读并同意该条款')
  await tap(page, '下一步')

  await pick(page, '学生性别', '男')
  await type(page, '户籍所在地', '江城市望湖区湖滨路1号')
  await pick(page, '是否江城学籍', '是')
  await type(page, '原学校名称', '江城市望湖小学')
  await type(page, '原学校年级', '二年级')
  await addPictures(page, '学生证件上传', '出生证明.png', '户口簿.png')

  await type(page, '监护人(一)', '黄志强')
  await pick(page, '证件类型', '护照', 1)
  await type(page, '证件号码', 'E20458817', 1)
  await pick(page, '与学生关系', '父亲')
  await addPictures(page, '监护人信息照片', '结婚证.png')

  await pick(page, '房产使用类型', '租赁房屋')
  await pick(page, '学生户籍属地', '江城市户籍')
  await type(page, '租房备案号码', '2026001')
  await type(page, '承租人姓名', '黄志强')
  await pick(page, '证件类型', '护照', 3)
  await type(page, '证件号码', 'E20458817', 3)
  await pick(page, '承租房屋所属区县', '望湖区')
  await type(page, '承租房屋地址', '望湖区湖滨路1号')
  await tap(page, '下一步')

  await see(page, '请先选择年级')
  await pick(page, '年级', '四年级')
  await tap(page, '江城晨光双语学校（小学部）')
  await tap(page, '下一步')
  await confirmSignUp(page)
  await see(page, '已停止接受报名')
  await tap(page, '确认')
  await seeNo(page, '已停止接受报名')

  await tap(page, '上一步')
  await tap(page, '江城星河外国语小学')
  await tap(page, '下一步')
  await confirmSignUp(page)
  await see(page, '您已完成报名！')

  await tap(page, '修改报名信息')
  await type(page, '原学校名称', '江城市湖滨小学')
  await tap(page, '下一步')
  await see(page, '江城星河外国语小学')
  await tap(page, '下一步')
  await confirmSignUp(page)
  await see(page, '您已完成报名！')

  const sent = backend.requestsTo('saveStuTransferEnrollApply').map(({ body }) => body)
  const twoFiles = expect.stringMatching(/^upload-\d,upload-\d$/) as string
  const pupil = { idCardFileId: twoFiles, schoolGradeId: 'grade-4', enrollType: '0' }
  expect(sent).toMatchObject([
    { ...pupil, enrollSchoolId: 'school-full' },
    { ...pupil, enrollSchoolId: 'school-xinghe', oldSchoolName: '江城市望湖小学' },
    { ...pupil, id: 'sign-up-new-1', oldSchoolName: '江城市湖滨小学' },
  ])
  await tap(page, '关闭')
  await expect.poll(phone.depth).toBe(0)

  await phone.signInAs('identity-pupil-transfer')
  const RESULT = '/quorixMobile/admissionssigntransfer/mobile/0/haveToken'
  await see(await phone.open(RESULT), '暂未公布录取结果')
  await startClockAt(sampleTime(22, '09:00'))
  await see(await phone.open(RESULT), '江城星河外国语小学')
})
