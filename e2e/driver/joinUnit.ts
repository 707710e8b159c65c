import { see, tap } from './journey'
import type { Phone } from './phone'
import { fill } from './signIn'

/**
 * Searches for a unit, selects one of its organisations and applies to join as a member of staff. Returns the
 * page that shows the result.
 */
export async function applyToJoin(phone: Phone, typed: string, unitName: string, organName: string) {
  let page = await phone.open('/enterprise/joinOrgan')
  await fill(page, '请输入单位名称', typed)
  await tap(page, unitName)
  await tap(page, '请选择所在机构')
  await tap(page, `选择${organName}`)
  await tap(page, '确定')
  await tap(page, '我是员工')
  await tap(page, '下一步 （1/2）')

  page = await phone.top('/joinCompleteOrgan')
  await see(page, '用工方式')
  await tap(page, '下一步 （2/2）')
  return phone.top('/approval')
}
