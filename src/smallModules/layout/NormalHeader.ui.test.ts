import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { installShell } from '../../../testing/shell'
import NormalHeader from './NormalHeader.vue'

const right = { rightType: 'rightTxt', rightTitle: '保存' } as const

test.each<[InstanceType<typeof NormalHeader>['$props'], string[]]>([
  [{ leftType: 'back', leftCallFlag: 'true' }, ['closed']],
  [{ leftType: 'back', leftCallFlag: '1' }, ['leftClick']],
  [{ leftType: 'leftTxt', leftTitle: '取消', ...right }, ['closed', 'rightClick']],
  [{ leftType: 'home', secondRightType: 'secondRightImge' }, ['leftClick', 'secondRightClick']],
  [{ leftType: 'backImg', leftImg: '' }, []],
  [{ leftType: 'emptyHeader', ...right }, []],
  [right, []],
])(
  'a tap on a header button closes the page or emits the event of that button: %o',
  async (props, outcome) => {
    const shell = installShell()
    const header = mount(NormalHeader, { props })
    for (const button of header.findAll('button')) await button.trigger('click')
    const raised = Object.keys(header.emitted()).filter((name) => name !== 'click')
    expect([...shell.sent('back').map(() => 'closed'), ...raised]).toEqual(outcome)
  },
)
