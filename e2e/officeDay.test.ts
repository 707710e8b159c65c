// In each of these journeys, one user does something, and another user finds the result on a different page.
// Journeys for business cards are in cards.test.ts, those for entrusted memos in memoHandover.test.ts.
import { expect } from 'vitest'
import { newestCard, openApprovals } from './driver/approvals'
import { see, seeNo, tap, test } from './driver/journey'
import { fill } from './driver/signIn'
import { tapAtRest } from './driver/tapAtRest'

test('an applicant can read the decision on a leave request', async ({ phone }) => {
  const form = await openApprovals(phone, 'liqiang', '请假申请')
  await tapAtRest(form, '假别', '事假', '确认')
  await fill(form, '请输入请假事由', '陪女儿参加开学典礼')
  await tap(form, '发起流程')
  await see(form, '我发起的')

  const todo = await openApprovals(phone, 'wangfang', '我的待办')
  await newestCard(todo).getByText('事假').click()
  await tap(phone.screen, '申请表单')
  await see(await phone.top('formdetail'), '陪女儿参加开学典礼')
  await phone.pressBack()
  await tap(phone.screen, '去审批')
  const operation = await phone.top('/approveoperation')
  await fill(operation, '请输入审批意见', '同意，请先交接回访')
  await tapAtRest(operation, '更多', '同意并结束', '确认')
  await see(phone.screen, '已通过')

  const own = await openApprovals(phone, 'liqiang', '我发起的')
  await newestCard(own).getByText('已通过').click()
  await see(phone.screen, '同意，请先交接回访')
})

test('a leave request that was sent back can be corrected and submitted again', async ({ phone }) => {
  const REASON = '请写明交接人'
  const todo = await openApprovals(phone, 'wangfang', '我的待办')
  await newestCard(todo).click()
  await tap(phone.screen, '去审批')
  const operation = await phone.top('/approveoperation')
  await fill(operation, '请输入审批意见', REASON)
  await tapAtRest(operation, '更多', '驳回至申请人重新填写', '确认')
  await see(phone.screen, '已驳回')

  const own = await openApprovals(phone, 'liqiang', '我的待办')
  await newestCard(own).getByText('待重新填写').click()
  await see(phone.screen, REASON)
  await tap(phone.screen, '重新申请')
  const form = await phone.top('/formupdate')
  const cause = form.getByPlaceholder('请输入请假事由')
  await expect.poll(() => cause.inputValue()).not.toBe('')
  await cause.fill('回乡探望父母，工作交接给张敏')
  await tap(form, '发起流程')
  await newestCard(await phone.top('/listmy'))
    .getByText('审批中')
    .waitFor()
})

test('a notice for one department is not visible in other departments', async ({ phone }) => {
  const NOTICES = '/quorixMobile/noticelist/mobile/通知公告/circular/menu-circular/haveToken'
  const TITLE = '周五全员安全培训'
  const records = await phone.open('/quorixMobile/nativeload/application/list/index/menu-circular')
  await tap(records, '新增')
  await fill(records, '请输入标题', TITLE)
  await records.locator('.ql-editor').fill('下午三点在一号会议室。')
  await tap(records, '保存')
  await records.locator('.record-row', { hasText: TITLE }).getByText('更多').click()
  await tapAtRest(records, '发布')
  await fill(records, '请输入标题', `【重要】${TITLE}`)
  await tap(records, '请选择组织')
  await phone.screen.getByRole('checkbox', { name: '销售部' }).click()
  await tap(phone.screen, '确定')
  await records.locator('.sending-page footer').getByRole('button', { name: '发布' }).click()
  await seeNo(records, '是否发送消息')

  await phone.signInAs('identity-liqiang')
  const notices = await phone.open(NOTICES)
  await tap(notices, `【重要】${TITLE}`)
  await see(notices, '下午三点在一号会议室。')

  await phone.signInAs('identity-zhangmin')
  const others = await phone.open(NOTICES)
  await see(others, '国庆假期值班安排')
  await seeNo(others, TITLE)
})

test("a memo that is assigned to a colleague appears in the colleague's tasks", async ({ phone }) => {
  const assigning = await phone.launch('分派备忘')
  await tapAtRest(assigning, '参与人员', '销售部', '李强', '确定', '完成')
  await expect.poll(phone.depth).toBe(0)

  await phone.signInAs('identity-liqiang')
  const tasks = await phone.open('/quorixMobile/workmanager/worktask')
  await tasks.getByRole('button', { name: '挑选客户答谢礼品' }).click()
  await see(await phone.top('/taskDetail'), '共四十份，每份不超过两百元。')
})
