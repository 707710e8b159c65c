import { expect, test, vi } from 'vitest'
import { shallowReactive } from 'vue'
import { placeVisibleButtons } from '../../business/core/detailButtons'
import { cellOf } from '../../scene/records/recordCells'
import { buttonRuleCheck } from '../../style-view/shared/buttons/recordButtons'
import { readers } from '../../style-view/shared/fields/fieldValues'
import { titledValues } from '../../work/periods/titledValues'
import { $excuteField } from '../text/recordTitle'
import { readableValues, storedValues } from './recordFields'

const stored = () => ({
  id: 'r1',
  menuId: 'm1',
  createDate: '2025-06-18 09:30:15',
  updateDate: '2025-06-19 10:00:59',
  identityId: 'identity-1',
  identityName: '王芳',
  businessStatus: '2',
  businessStatusName: '进行中',
  businessData: JSON.stringify({ level: 'a' }),
  showData: JSON.stringify({ name: 'Blue Ocean Ltd', areas: ['滨江', '西湖'] }),
})

/**
 * Returns how different pages show the same value of a record: lists and headings, scenes, style pages, and
 * the records of a period.
 */
const screens = (record: ReturnType<typeof stored>, titleKey: string) => [
  $excuteField({ titleKey }, record),
  cellOf(record, { titleKey }).text,
  readers.text({ type: '1', model: titleKey }, record, { businessUrl: '' }),
  titledValues([{ titleKey }], record)[0]?.value,
]

test.each([
  ['create_date', '2025-06-18 09:30'],
  ['update_date', '2025-06-19 10:00'],
  ['identity_id', '王芳'],
  ['business_status', '进行中'],
  ['name', 'Blue Ocean Ltd'],
  ['areas', '滨江,西湖'],
  ['gone', ''],
])('a field looks the same on every screen: %s is displayed as %j', (key, text) => {
  expect(screens(stored(), key)).toEqual([text, text, text, text])
})

test('the data of a record is parsed again only after it has changed', () => {
  const record = stored()
  const parse = vi.spyOn(JSON, 'parse')
  const button = { buttonId: '1', name: '', publicFlag: '0', businessExpression: "$item.level == 'a'" }
  for (const seen of [record, shallowReactive(record)]) {
    for (const key of ['name', 'areas', 'gone']) screens(seen, key)
    expect(buttonRuleCheck(button, seen)).toBe(true)
    placeVisibleButtons({ buttonList: [button] }, seen, {}, true)
  }
  expect(parse).toHaveBeenCalledTimes(2)

  record.businessData = JSON.stringify({ level: 'b' })
  expect(buttonRuleCheck(button, record)).toBe(false)
  record.businessData = '{"level'
  expect([readableValues(record), storedValues(record)]).toEqual([undefined, {}])
})
