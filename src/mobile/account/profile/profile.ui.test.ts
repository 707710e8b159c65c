import { openAccount } from '@testing/account'
import { chooseFiles, sampleFile } from '@testing/chooseFiles'
import { holdNextResponse } from '@testing/holdNextResponse'
import { eventually, inputOf, see, seeToast, tap, typeInto } from '@testing/screen'
import { expect, test } from 'vitest'

const MODIFY = 'user/modify'

test('the dialog for the name stays open until the name is saved', async () => {
  const { backend, shell } = await openAccount('/userinfoSettings')
  await tap('姓名')
  await typeInto('新的姓名', '  ')
  await tap('确定')
  await seeToast('请输入姓名')
  backend.failNext(MODIFY, 400, { message: '姓名含有敏感词' })
  await typeInto('新的姓名', '王小芳')
  await tap('确定')
  await seeToast('更新失败：姓名含有敏感词')
  expect(inputOf('新的姓名').value).toBe('王小芳')
  await tap('确定')
  await see('姓名王小芳')
  expect(shell.sent('setStorage')).toMatchObject([{ value: { userId: 'user-wangfang', realName: '王小芳' } }])
})

test('the displayed sex changes back if the server refuses the new one', async () => {
  const { backend } = await openAccount('/userinfoSettings', {}, 'xuning')
  await see('性别女')
  backend.failNext(MODIFY, 400)
  const release = holdNextResponse(MODIFY)
  await tap('性别')
  await tap('男')
  await see('性别男')
  await release()
  await seeToast('更新失败')
  await see('性别女')
})

test('a photo may have up to 20 MB', async () => {
  const { backend } = await openAccount('/userinfoSettings')
  await chooseFiles('更换头像', sampleFile('me.png', 20_971_521))
  await seeToast('请选择20M以内的图片')
  backend.failNext('/upload', 'unsuccessful')
  await chooseFiles('更换头像', sampleFile('me.png'))
  await seeToast('更新失败')
  expect(backend.requestsTo(MODIFY)).toEqual([])

  await chooseFiles('更换头像', sampleFile('me.png', 20_971_520))
  await eventually(() =>
    expect(document.querySelector('.person-avatar img')?.getAttribute('src')).toContain('upload-'),
  )
})
