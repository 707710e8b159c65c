import { openForm, setDefaultFormShell, widget } from '@testing/form'
import { eventually, tap } from '@testing/screen'
import { selectedOnWheels } from '@testing/wheels'
import { expect, it, vi } from 'vitest'
import { $layer } from '@/quorixMobile/desktop-kit/layers'
import { $dialogBusiness } from './dialogBusiness'

setDefaultFormShell('desktop')

it('in a record form, popups open inside the window of the form', async () => {
  await openForm([widget('input', '备注')])
  const id = $dialogBusiness.openForm(undefined, {
    propsData: { queryType: 'newadd', menuId: 'menu-customer', instantRoute: 'customer' },
  })
  await tap('跟进状态')
  const sheet = await eventually(() => {
    const found = document.querySelector<HTMLElement>('.van-popup')
    expect(found).not.toBeNull()
    return found!
  })
  expect(document.getElementById(id)?.contains(sheet)).toBe(true)
  $layer.close(id)
  await eventually(() => expect(document.body.classList).not.toContain('van-overflow-hidden'))
})

it('the user can scroll the columns of a date picker with the mouse', async () => {
  await openForm([widget('input', '备注')])
  const id = $dialogBusiness.openForm(undefined, {
    propsData: { queryType: 'newadd', menuId: 'menu-customer', instantRoute: 'customer' },
  })
  await tap('下次联系')
  const year = await eventually(() => {
    expect(selectedOnWheels()).toHaveLength(3)
    return parseFloat(selectedOnWheels()[0]!)
  })
  const turns = [
    new WheelEvent('wheel', { deltaY: -100, bubbles: true }),
    new PointerEvent('pointermove', { pointerType: 'mouse', buttons: 1, movementY: 60, bubbles: true }),
  ]
  for (const [index, turn] of turns.entries()) {
    document.querySelector('.van-picker-column__item--selected')!.dispatchEvent(turn)
    await eventually(() => expect(parseFloat(selectedOnWheels()[0]!)).toBe(year - index - 1))
  }
  $layer.close(id)
})

it('the window for adding a record stays open after a save', async () => {
  const form = await openForm([widget('input', '备注')])
  const handleSaveAfter = vi.fn()
  const id = $dialogBusiness.openForm(undefined, {
    propsData: { queryType: 'newadd', menuId: 'menu-customer', instantRoute: 'customer' },
    listeners: { handleSaveAfter },
  })
  await form.fill('客户名称', '青岛远帆船务有限公司')
  expect(handleSaveAfter).not.toHaveBeenCalled()
  await tap('保存')
  await eventually(() => expect(handleSaveAfter).toHaveBeenCalledOnce())
  expect($layer.getById(id)).not.toBeNull()
  $layer.close(id)
})
