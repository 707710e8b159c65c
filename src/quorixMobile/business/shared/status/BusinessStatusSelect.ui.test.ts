import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import BusinessStatusSelect from './BusinessStatusSelect.vue'

it('a tap on the status that is already selected does not count as a change', async () => {
  const options = ['a', 'b'].map((value) => ({ value, label: value }))
  const select = mount(BusinessStatusSelect, { props: { options, modelValue: 'a' } })
  const tap = (index: number) => select.findAll('button')[index]?.trigger('click')

  await tap(0)
  await select.setProps({ modelValue: 'b' })
  await tap(1)
  await tap(0)
  expect(select.find('.selected').text()).toBe('b')
  await select.setProps({ disabled: true })
  await tap(1)

  expect(select.emitted('change')).toEqual([['a']])
  expect(select.emitted('itemClick')).toEqual([['a'], ['b'], ['a']])
  expect(select.findAll('[aria-checked=true]')).toHaveLength(1)
})

it('two taps on the same status are one change, even if the page has not taken over the new value yet', async () => {
  const select = mount(BusinessStatusSelect, { props: { options: [{ value: 'b' }], modelValue: 'a' } })
  for (let taps = 0; taps < 2; taps++) await select.get('button').trigger('click')
  expect(select.emitted('change')).toEqual([['b']])
  expect(select.emitted('itemClick')).toHaveLength(2)
})
