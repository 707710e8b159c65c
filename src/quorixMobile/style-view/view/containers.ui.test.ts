import {
  card,
  column,
  divider,
  grid,
  inline,
  item,
  report,
  tab,
  tabs,
  template,
} from '@simulator/styleGallery/design'
import { styleSamples } from '@simulator/styleGallery/samples'
import { screenText, see, tap } from '@testing/screen'
import { widgetElementOf, openStylePage, startStylePage } from '@testing/stylePage'
import { prepareMainModuleWithProbe, probeWidget } from '@testing/styleProbe'
import { flushPromises } from '@vue/test-utils'
import { describe, expect, it } from 'vitest'
import { allEntries, isContainer } from '../core/entries'
import type { StyleConfig, StyleWidget } from '../core/types'
import { styleWidgetRegistry } from '../widgets/registry'
import { outerStyle, columnStyle } from './grid/gridStyles'

const open = (list: StyleWidget[], config?: StyleConfig) =>
  openStylePage(list, { page: prepareMainModuleWithProbe(), config })
const toAddress = (staticUrl: string) => ({ type: '2', staticUrl })

it('hidden columns, hidden cards and unsupported items do not appear on the page', async () => {
  await open([
    report('table', [
      [
        column([inline('row', [probeWidget('a', { inlineWidth: '40%' }), card('no', [probeWidget('x')])])]),
        column([probeWidget('x2')], { invisible: true }),
      ],
    ]),
    template(
      'group',
      [card('card', [probeWidget('b')]), template('no2', [probeWidget('x3')]), divider('line')],
      {
        hidden: true,
      },
    ),
    card('hidden', [probeWidget('x4')], { hidden: true }),
    item('blank', 'blank'),
    item('unknown', 'unknown'),
    { ...probeWidget('foreign'), el: 'RouterLink' },
  ])
  const drawn = [...document.querySelectorAll<HTMLElement>('.wqms-view-item')].map(
    ({ dataset }) => dataset.id,
  )
  expect(drawn).toEqual(['a', 'b', 'line'])
  expect(widgetElementOf('a')?.style.width).toBe('40%')
})

it('an open list of links closes when an item on the page is hidden', async () => {
  const links = item('bind_url', 'b', { modelStyleType: '1', urlList: [{ name: '官网' }] })
  const { view } = await open([probeWidget('a'), links])
  const header = widgetElementOf('b')?.querySelector('button')
  header?.click()
  await flushPromises()
  expect(header?.getAttribute('aria-expanded')).toBe('true')
  view.hide('a')
  await flushPromises()
  expect(header?.getAttribute('aria-expanded')).toBe('false')
})

describe('a grid', () => {
  const foldable = { showHiddenButton: '1', showUpText: '1', hiddenHeight: 80 }

  it('can be collapsed, expanded and closed', async () => {
    await open([
      card('box', [probeWidget('a')], {
        ...foldable,
        showHiddenType: '2',
        showHiddenDefFlag: '2',
        closeButton: '1',
      }),
    ])
    expect(document.getElementById('box')?.style.height).toBe('80px')
    await tap('展开')
    expect(document.getElementById('box')?.style.height).toBe('')
    await tap('关闭')
    expect(screenText()).toBe('')

    await open([card('box', [probeWidget('b')], foldable)])
    await tap('收起')
    expect(screenText().trim()).toBe('展开')
    await tap('展开')
    await see('b:')
  })

  it('opens the link of a column when the user taps anywhere in that column', async () => {
    const { callbacks } = await open([
      grid('row', [column([probeWidget('a')], { link: toAddress('https://a') })]),
    ])
    await tap('a:')
    expect(callbacks).toEqual([['toOutUrl', { jumpType: '1', url: 'https://a', params: {} }]])
  })

  it('is fixed directly to the bottom of the screen, even if a distance is configured', () => {
    const fixed = { fixed: '1', fixedPosition: 'bottom', fixedBottom: 20, height: 46, heightUnit: 'calc' }
    expect(outerStyle(fixed)).toEqual({ position: 'fixed', bottom: '0px', height: 'calc(100% - 46px)' })
    expect(columnStyle({ topArea: true, height: 9 }, '', { headHeight: 44, bottomHeight: 34 })).toEqual({
      height: '44px',
    })
  })

  it('ignores a width or height of 0', () => {
    const style = outerStyle({ width: 0, minWidth: 0, height: 0, maxHeight: 0, maxHeightUnit: 'calc' })
    expect(style).toEqual({ position: 'relative', minWidth: '0px', maxHeight: 'calc(100% - 0px)' })
  })
})

it('tabs run a script when the user selects another tab', async () => {
  const more = { showMore: true, moreName: '更多通知', ...toAddress('https://b') }
  const container = tabs(
    'tabs',
    [tab('新闻', [probeWidget('a')]), tab('通知', [probeWidget('b')], { more })],
    {
      jumpType: '3',
    },
  )
  const eventScript = [{ key: 'changed', func: "this.callBack('tab', params)" }]
  const { view, callbacks } = await open([{ ...container, events: { onChange: 'changed' } }], { eventScript })
  expect(screenText()).not.toContain('更多通知')
  await tap('通知')
  await see('b:')
  view.hide('tabs')
  await tap('更多通知')
  expect(screenText().trim()).toBe('更多通知')
  expect(callbacks).toEqual([
    ['tab', '通知'],
    ['toOutUrl', { jumpType: '3', url: 'https://b' }],
  ])
})

describe.each(styleSamples)('the sample page $name', ({ definition, objectParam, businessData }) => {
  it.each([true, false])(
    'shows all its widgets, and no broken text such as NaN (live page: %s)',
    async (preview) => {
      const { view } = await startStylePage(definition, { objectParam, businessData, preview })
      await expect.poll(() => view.formShow, { timeout: 15_000 }).toBe(true)
      await flushPromises()
      const unknown = allEntries(definition.list ?? []).filter(
        (entry) =>
          !isContainer(entry) &&
          !['divider', 'custom'].includes(entry.type) &&
          !styleWidgetRegistry.entryOf(entry.type),
      )
      expect(unknown).toEqual([])
      expect(screenText()).not.toMatch(/^$|undefined|NaN|\[object/)
    },
  )
})
