import { openForm, widget } from '@testing/form'
import { eventually, screenText, see, tap } from '@testing/screen'
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'

test.each(['input', 'textarea'])(
  'leaving a field reports a change only if the text is different: %s',
  async (type) => {
    const form = await openForm([widget(type, '备注')], { value: { 备注: '旧' } })
    const heard = () => form.events.splice(0).filter(([name]) => name === 'onOnBlurChange')

    await form.type('备注', '旧的')
    await form.fill('备注', '旧')
    expect(heard()).toEqual([])

    await form.fill('备注', '新')
    expect(heard()).toEqual([['onOnBlurChange', '备注', '新']])
  },
)

test('a numeric field removes invalid characters', async () => {
  const form = await openForm([widget('input', '编号', { dataType: 'float' })])
  for (const [typed, kept] of [
    ['007.', '007.'],
    ['007.a', '007.'],
    ['¥-1,200.5.0', '-1200.50'],
    ['１２。５', '12.5'],
    ['3-4', '34'],
    ['35,000元/㎡', '35000'],
    ['120m²', '120'],
  ] as const) {
    await form.type('编号', typed)
    expect([form.api.models.编号, form.inputOf('编号').value]).toEqual([kept, kept])
  }
})

test('a field for a phone number opens the keyboard for phone numbers', async () => {
  const form = await openForm([
    widget('input', '手机', { dataType: 'phone' }),
    widget('input', '电话', {}, { rules: [{ type: 'mobile', message: '格式不正确' }] }),
    widget('input', '备注'),
  ])
  const keyboards = ['手机', '电话', '备注'].map((name) => form.inputOf(name).getAttribute('inputmode'))
  expect(keyboards).toEqual(['tel', 'tel', null])
})

async function openSuggesting() {
  const form = await openForm([
    widget('input', '客户', { isAutocomplete: true, autocompleteDataSource: 'names' }),
  ])
  const params = vi.spyOn(form.api, 'addParamsToSource')
  const answers: ((answer: unknown) => void)[] = []
  const send = vi
    .spyOn(form.api, 'sendWithoutHoldingSave')
    .mockImplementation(() => new Promise((done) => answers.push(done)))
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })

  async function typeAndPause(text: string) {
    await form.type('客户', text)
    await vi.advanceTimersByTimeAsync(500)
  }
  async function answer(index: number, ...names: string[]) {
    answers[index]?.({ status: 200, data: names.map((name) => ({ name })) })
    await flushPromises()
  }
  return { form, params, send, typeAndPause, answer }
}

test('suggestions are loaded when the user stops typing', async () => {
  const { form, params, typeAndPause, answer } = await openSuggesting()
  await form.type('客户', '恒')
  await vi.advanceTimersByTimeAsync(400)
  await typeAndPause('恒通')
  expect(params.mock.calls).toEqual([['names', { name: '恒通' }]])

  await answer(0, '恒通建材', '恒通物流')
  form.inputOf('客户').blur()
  await tap('恒通物流')
  expect(form.events).toContainEqual(['onOnBlurChange', '客户', '恒通物流'])
  expect(screenText()).not.toContain('恒通建材')
})

test('a save does not wait until suggestions have loaded', async () => {
  const names = { isAutocomplete: true, autocompleteDataSource: 'names' }
  const dataSource = [{ key: 'names', method: 'GET', url: '/forms/auth/customers' }]
  const form = await openForm([widget('input', '客户', names)], { config: { dataSource } })
  form.backend.holdNext('/customers')
  await form.type('客户', '恒')
  await eventually(() => expect(form.backend.requestsTo('/customers')).toHaveLength(1))
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  expect(await form.api.getData()).toEqual({ 客户: '恒' })
})

test('a slow response does not show suggestions for an earlier text', async () => {
  const { send, typeAndPause, answer } = await openSuggesting()
  await typeAndPause('恒')
  await typeAndPause('')
  await answer(0, '恒通建材')
  expect(screenText()).not.toContain('恒通建材')

  await typeAndPause('远')
  await typeAndPause('远大')
  await answer(2, '远大科技')
  await answer(1, '远方书店')
  await see('远大科技')

  send.mockRejectedValueOnce(new Error('offline'))
  await typeAndPause('远大科')
  await eventually(() => expect(screenText()).not.toContain('远大科技'))
})
