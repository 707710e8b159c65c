import { mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import type { NodeKind } from '../core/scene'
import ScreenWidget from './ScreenWidget.vue'

const draw = (type: NodeKind, option: object) =>
  mount(ScreenWidget, { props: { type, option, width: 250 }, attachTo: document.body })

const board = (...names: string[]) => ({
  tableHead: [
    { titleKey: 'name', titleName: '姓名' },
    { titleKey: 'city', titleName: '城市' },
  ],
  tableBody: names.map((name) => ({ name, other: '看不见' })),
  tableHeadHeight: '50',
})

beforeEach(
  () => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] }),
)

test('a scrolling table starts again from the top when its data changes', async () => {
  const screen = draw('scrollBoard', board('王芳', '李强', '赵磊'))
  const names = () => screen.findAll('.scene-board__rows > div').map((row) => row.text())
  const pass = async (time: number) => {
    vi.advanceTimersByTime(time)
    await screen.vm.$nextTick()
  }

  expect(names()).toEqual(['王芳', '李强', '赵磊'])
  await pass(2500)
  expect(names()).toEqual(['李强', '赵磊', '王芳'])

  await screen.setProps({ option: board('王芳', '李强') })
  expect(names()).toEqual(['王芳', '李强'])
  await pass(2500)
  expect(names()).toEqual(['李强', '王芳'])

  await screen.setProps({ option: { ...screen.props('option'), tableHeadHeight: 40 } })
  expect(names()).toEqual(['王芳', '李强'])
  await pass(2500)

  await screen.setProps({ option: board() })
  await pass(9000)
  expect(names()).toEqual(['李强', '王芳'])
})

test('the water level in a gauge shows the value', () => {
  const levels = [0, '50', 100, 130].map((value) => {
    const screen = draw('wave', { value, titleName: '水位' })
    expect(screen.get<HTMLElement>('.scene-wave__box').element.style.height).toBe('250px')
    return screen.get<HTMLElement>('.scene-wave__water').element.style.transform
  })
  expect(levels).toEqual(['translateY(100%)', 'translateY(50%)', 'translateY(0%)', 'translateY(0%)'])
})

test('an unknown weather code hides only the weather icon and its text', () => {
  expect(draw('weather', { weatherType: '8', width: 60 }).text()).toMatch(/雪.*北风.*3级.*10℃/s)
  const unknown = draw('weather', { weatherType: '9', width: 60 })
  expect(unknown.findAll('svg').map(({ element }) => (element as SVGElement).style.width)).toEqual([
    '40px',
    '60px',
    '32px',
  ])
  expect(unknown.text()).toMatch(/^北风/)
})

test('every widget can be rendered without stored settings', () => {
  for (const type of ['scrollBoard', 'wave', 'outBorder', 'titleBorder', 'weather'] as const) {
    expect(mount(ScreenWidget, { props: { type, option: null, width: '' } }).html()).toContain('scene-')
  }
})
