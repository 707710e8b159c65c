import { prepareMainModule } from '@testing/mainModule'
import { screenText, see, seeToast, tap } from '@testing/screen'
import { expect, test } from 'vitest'

const FORM = 'getFormJsonDataByMenuId'

async function openCardOf(unit: string) {
  const page = prepareMainModule()
  await page.open('/nativeload/card')
  await tap(`打开${unit}的名片`)
  await see('编辑名片')
  return page
}

test.each([
  ['unset', '暂未配置页面'],
  [400, '初始化页面失败：菜单不存在'],
] as const)(
  'if the template of a card was deleted, the owner can choose another one (%s)',
  async (fault, message) => {
    const { backend } = await openCardOf('青禾科技有限公司')
    backend.failNext(FORM, fault, { fields: ['data'], message: '菜单不存在' })
    await tap('编辑名片')
    await seeToast(message)
    await tap('模板2')
    await see('个人简介')
    await tap('保存')
    await seeToast('保存成功')
    expect(backend.requestsTo('/card/modify')).toMatchObject([
      { body: { relationCardStyleId: 'card-style-2', businessData: { mobile: '13800000001' } } },
    ])
  },
)

test.each([
  [
    'the server cannot be reached',
    '青禾科技有限公司',
    'dropped',
    '初始化页面失败：您的网络好像不太给力，请稍后重试',
  ],
  ['the card belongs to another unit', '远山贸易有限公司', 'unset', '暂未配置页面'],
] as const)('the editor of a card does not open without its form if %s', async (_, unit, fault, message) => {
  const { backend } = await openCardOf(unit)
  backend.failNext(FORM, fault, { fields: ['data'] })
  await tap('编辑名片')
  await seeToast(message)
  expect(screenText()).toContain('编辑名片')
})
