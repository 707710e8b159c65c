import { card, item } from '@simulator/styleGallery/design'
import { eventually, screenText, see, tap } from '@testing/screen'
import { openStylePage } from '@testing/stylePage'
import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import type { ItemOptions } from '../core/types'
import { changeRecord } from '../runtime/reactiveRecord'

const ruled = (labelName: string, statuses: string) => ({
  id: labelName,
  buttonId: '1002',
  labelName,
  businessType: '2',
  publicFlag: '0',
  businessStatusRuleExpression: statuses,
})

async function openButton(options: ItemOptions, styleType = '2') {
  const record = { id: 'B', businessStatus: '1', businessData: '{"paid":1}' }
  const page = await openStylePage([item('custom_button', 'button', { labelName: '办理', ...options })], {
    objectParam: { styleType, instantRoute: 'order', businessId: 'B' },
    businessData: record,
  })
  async function reread(fields: object) {
    changeRecord(record, fields)
    await nextTick()
  }
  return { ...page, reread }
}

test('the text and visibility of a button change with the values of its record', async () => {
  const moreStyleList = [{ value: '1', label: '已付款', disabled: '1' }]
  const bound = { bindActive: '1', bindModel: 'paid', moreStyleList }
  const { callbacks, reread } = await openButton({ buttonType: 1, buttonData: ruled('办理', '1'), ...bound })
  await tap('办理')
  await reread({ businessData: '{"paid":"1"}' })
  await tap('已付款')
  expect(callbacks).toMatchObject([['buttonClick', { instantRoute: 'order', data: { id: 'B' } }]])

  await reread({ businessData: '{' })
  expect(screenText()).toContain('办理')
  await reread({ businessStatus: '3' })
  expect(screenText()).not.toContain('办理')
})

test.each([
  ['2', ['修改']],
  ['3', ['修改', '归档']],
])(
  'a drop-down button offers only the actions that this type of page allows (styleType "%s"): %j',
  async (styleType, names) => {
    const moreButtonList = [ruled('修改', '1'), ruled('归档', '3')]
    const { callbacks } = await openButton({ buttonType: '2', moreButtonList }, styleType)
    const isClosed = () => eventually(() => expect(screenText()).not.toContain('修改'))
    await tap('办理')
    expect([...document.querySelectorAll('.wq-button-panel button')].map((one) => one.textContent)).toEqual(
      names,
    )
    await tap('办理')
    await isClosed()

    await tap('办理')
    await tap('修改')
    await isClosed()
    expect(callbacks).toMatchObject([['buttonClick', { buttonInfo: { id: '修改' } }]])
  },
)

test('the list of a drop-down button closes when the user taps elsewhere', async () => {
  const more = item('custom_button', 'button', {
    labelName: '办理',
    buttonType: '2',
    moreButtonList: [{ id: '1', buttonId: '1002', labelName: '修改' }],
  })
  const note = item('text', 'note', { staticField: '说明' })
  const fold = card('fold', [more], { showHiddenButton: '1' })
  await openStylePage([fold, note])
  const isClosed = () => eventually(() => expect(screenText()).not.toContain('修改'))
  await tap('办理')
  await see('修改')
  await tap('说明')
  await isClosed()

  await tap('办理')
  await see('修改')
  await tap('收起')
  await isClosed()
})

test.each(['1', '2'])(
  'a "more" button opens the link that the user chooses (type %s)',
  async (buttonType) => {
    const buttonList = [{ text: '帮助', type: '2', staticUrl: 'https://help.example/' }]
    const { callbacks } = await openStylePage([item('more_button', 'more', { buttonType, buttonList })])
    await tap('更多')
    await see('帮助')
    await tap('帮助')
    expect(callbacks).toMatchObject([['toOutUrl', { url: 'https://help.example/' }]])
    await eventually(() => expect(screenText()).not.toContain('帮助'))
  },
)
