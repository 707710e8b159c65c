import { prepareMainModule } from '@testing/mainModule'
import { tap } from '@testing/screen'
import { expect, test, vi } from 'vitest'
import { defineComponent, h, provide } from 'vue'
import TextView from '../text/TextView.vue'
import { BUTTON_TAB_BAR } from './buttonTabs'
import WqButtonTabItem from './WqButtonTabItem.vue'

test.each([
  [{ name: 'a' }, true],
  [{ name: 'b' }, false],
  [{ name: 'a', active: false }, false],
  [{ name: 'b', activeStatus: true }, true],
])(
  'a tab is highlighted while it is selected, unless its settings say otherwise: %j, %s',
  async (props, isActive) => {
    const bar = { activeValue: 'a', addItem: vi.fn(), removeItem: vi.fn(), setActiveValue: vi.fn() }
    const onClick = vi.fn()
    const Bar = defineComponent(() => {
      provide(BUTTON_TAB_BAR, bar)
      return () => h('div', { onClick }, h(WqButtonTabItem, { ...props, title: '全部', clickData: 'data' }))
    })
    const { wrapper } = await prepareMainModule().show(Bar)
    expect(wrapper.findComponent(TextView).props('activeStatus')).toBe(isActive)
    await tap('全部')
    expect(bar.addItem).toHaveBeenCalledOnce()
    expect(bar.setActiveValue.mock.calls).toEqual([[props.name, 'data']])
    expect(onClick).not.toHaveBeenCalled()
  },
)
