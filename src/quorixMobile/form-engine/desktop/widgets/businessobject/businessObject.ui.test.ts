import { openForm, setDefaultFormShell, widget } from '@testing/form'
import { screenText, tap, typeInto } from '@testing/screen'
import { expect, it } from 'vitest'

setDefaultFormShell('desktop')

const source = [widget('businessobject', '来源', { namePlaceholder: '来源名称', descPlaceholder: '说明' })]

it('the user can type the name of a new business object, but cannot edit an existing one', async () => {
  const form = await openForm(source, { value: { 来源: { desc: '等待结果' } } })
  await typeInto('来源名称', '样品测试')
  expect(form.api.models.来源).toEqual({ name: '样品测试', desc: '等待结果' })
  form.api.setData({ 来源: { id: 'task-fair', name: '', desc: '' } })
  await form.api.getData()
  expect(form.itemOf('来源').querySelector('input')).toBeNull()
  expect(screenText()).toContain('--')
})

it('the name of a business object is displayed without HTML tags', async () => {
  const value = { 来源: { id: 'task-fair', type: '1', name: '<b>展会 A&amp;B</b>', desc: '' } }
  const form = await openForm(source, { value, addorquery: 'query' })
  expect(screenText()).toContain('展会 A&B')
  await tap('点击查看关联详情')
  expect(form.shell.sent('goTaskDetail')).toEqual([{ type: '1', taskId: 'task-fair' }])
})
