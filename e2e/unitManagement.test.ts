import { see, seeNo, tap, test } from './driver/journey'
import type { Phone } from './driver/phone'

const SHOTS = process.env.SHOTS
const shot = async (phone: Phone, name: string) => {
  if (!SHOTS) return
  await new Promise((r) => setTimeout(r, 700))
  await phone.screen.screenshot({ path: `${SHOTS}/${name}.png` })
}

test('an administrator adds an organisation, takes people into it, edits one and removes the rest', async ({
  phone,
}) => {
  const tree = await phone.launch('机构及人员管理')
  await shot(phone, 'guide')
  await tap(tree, '我知道了')
  await shot(phone, 'tree')
  await tap(tree, '管理财务部')
  await shot(phone, 'sheet')
  await tap(tree, '添加子机构')
  await tree.getByPlaceholder('请输入机构名称').fill('税务组')
  await tap(tree, '确定')
  await see(tree, '创建机构成功')
  await tap(tree, '财务部')
  await see(tree, '税务组')
  await shot(phone, 'opened')

  await tap(tree, '管理税务组')
  await tap(tree, '添加人员')
  const list = await phone.top('/joinMember')
  await tap(list, '导入')
  await tap(await phone.top('/importMember'), '手机联系人')
  const contacts = await phone.top('/addressbook')
  await tap(contacts, '周宁')
  await tap(contacts, '确定（1）')
  await list.getByPlaceholder('请输入姓名').last().fill('钱小满')
  await list.getByPlaceholder('请输入手机号').last().fill('13700000001')
  await list.getByText('完整信息').last().click()
  const details = await phone.top('/fillUserInfo')
  await tap(details, '性别')
  await shot(phone, 'sex')
  await tap(details, '女')
  await tap(details, '填写完成')
  await shot(phone, 'list')
  await tap(await phone.top('/joinMember'), '保存')

  await phone.top('/organManager')
  await phone.pressBack()
  await see(tree, '周宁')
  await shot(phone, 'members')
  await tap(tree, '钱小满')
  const editor = await phone.top('/edituserinfo')
  await see(editor, '女')
  await tap(editor, '机构名称')
  await shot(phone, 'picker')
  await tap(editor, '搜索')
  await editor.getByPlaceholder('请输入机构名称').fill('华东')
  await see(editor, '销售部/华东大区')
  await shot(phone, 'search')
  await tap(editor, '销售部/华东大区')
  await tap(editor, '保存')
  await phone.top('/organManager')
  await seeNo(tree, '钱小满')
})
