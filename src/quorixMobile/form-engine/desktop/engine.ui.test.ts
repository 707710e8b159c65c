// Runs the tests of the form engine again with the desktop form. The tests below only apply to the desktop.
import { openForm, REQUIRED, setDefaultFormShell, widget } from '@testing/form'
import { eventually } from '@testing/screen'
import { flushPromises } from '@vue/test-utils'
import { describe, expect, test, vi } from 'vitest'

setDefaultFormShell('desktop')
await import('../runtime/form.ui.test')
await import('../runtime/fieldLinks.ui.test')
await import('../runtime/submit.ui.test')
await import('../runtime/lateAnswers.ui.test')

describe('the desktop form', () => {
  const isFree = {
    pluginType: '1',
    requestParams: [{ argName: 'name', bindKey: '客户' }],
    remoteInfo: { requestUrl: '/forms/auth/checkCustomerName', requestTypeName: 'GET' },
  }

  test('validates a text on the server when the user leaves the field', async () => {
    const form = await openForm([widget('input', '客户')], { config: { pluginList: [isFree] } })
    await form.type('客户', '恒通建材')
    expect(form.backend.requestsTo('checkCustomerName').filter(({ query }) => query.name)).toEqual([])

    form.inputOf('客户').blur()
    await eventually(() => expect(form.errorOf('客户')).toBe('该客户已存在'))
    await form.fill('客户', '新客户')
    await eventually(() => expect(form.errorOf('客户')).toBe(''))
  })

  test('does not change a focused checkbox or switch during a save', async () => {
    const options = ['上午', '下午'].map((value) => ({ value, label: value }))
    const stored = { 时段: '上午', 提醒: ['上午'], 启用: true }
    const list = [
      widget('radio', '时段', { options }),
      widget('checkbox', '提醒', { options }),
      widget('switch', '启用'),
    ]
    const form = await openForm(list, { value: stored })
    const controls = document.querySelectorAll('input')
    expect(controls).toHaveLength(5)
    for (const control of controls) {
      control.focus()
      expect(await form.api.getData()).toEqual(stored)
    }
  })

  test('keeps the error of an empty required field when the user leaves it', async () => {
    const rules = [
      { required: true, message: '必须填写', trigger: 'change' },
      { pattern: '/^1/', message: '须以 1 开头', trigger: 'blur' },
    ]
    const form = await openForm([widget('input', '编号', {}, { rules })])
    await form.type('编号', '2')
    expect(form.errorOf('编号')).toBe('')
    await form.fill('编号', '2')
    expect(form.errorOf('编号')).toBe('须以 1 开头')
    await form.fill('编号', '')
    expect(form.errorOf('编号')).toBe('必须填写')
  })

  test('sends only one request after several quick changes of a field', async () => {
    const fill = {
      id: 'fill',
      pluginType: '3',
      requestParams: [{ argName: 'code', bindKey: '数量' }],
      remoteInfo: { requestUrl: '/forms/auth/none', requestTypeName: 'GET', methodType: '3' },
    }
    const form = await openForm([widget('switch', '数量')], { config: { pluginList: [fill] } })
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
    for (const value of ['a', 'b', 'c']) {
      form.api.setData({ 数量: value })
      await flushPromises()
      await vi.advanceTimersByTimeAsync(300)
    }
    await vi.advanceTimersByTimeAsync(300)
    expect(form.backend.requestsTo('/forms/auth/none').map(({ query }) => query)).toEqual([{ code: '1' }])
  })

  test('can be saved if an empty required field is hidden', async () => {
    const hidden = {
      ...widget('tabs', 'tabs', { isHide: true }),
      tabs: [{ list: [widget('input', '备注', {}, REQUIRED)] }],
    }
    const form = await openForm([hidden, widget('input', '客户')])
    expect(await form.errors()).toEqual([])

    form.api.display('tabs')
    expect(await form.errors()).toMatchObject([{ model: '备注' }])
    form.api.hide('备注')
    await flushPromises()
    form.api.display('备注')
    await flushPromises()
    expect(form.errorOf('备注')).toBe('')
  })

  test('locks all fields if editing is not allowed', async () => {
    const form = await openForm(
      [widget('input', '客户'), widget('businessinput', '关联', { disabled: true })],
      {
        edit: false,
      },
    )
    expect(form.inputOf('客户').disabled).toBe(true)
    const link = () => form.api.fieldOf(form.api.fieldsMap['关联']!)
    expect([link()?.itemDisabled, link()?.itemBusDisabled]).toEqual([true, true])
    form.props.edit = true
    await flushPromises()
    expect([form.inputOf('客户').disabled, link()?.itemDisabled, link()?.itemBusDisabled]).toEqual([
      false,
      true,
      false,
    ])
  })
})
