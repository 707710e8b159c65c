// Two simulated users edit the same record at the same time, with random actions and slow responses. Afterwards, the stored
// record must be the same as if they had edited it one after the other, in the order of their saves. So it contains the
// changes of both. If both have changed the same field, it contains the value that was saved last.
//
// Each error message begins with the seed. To repeat that run:
// SEED=17 ROUNDS=1 npx vitest run --project ui twoUsers
// To search longer for errors, use ROUNDS=20 with any SEED. More rounds in one run need too much memory.
import { customerLinkValue } from '@simulator/data/menus/customerRecords'
import { textsOf, type SampleForm } from '@simulator/data/menus/sampleForm'
import { copy } from '@simulator/data/menus/sampleLinks'
import { remoteChoiceOptions } from '@simulator/gallery/design'
import { recordOf } from '@simulator/gateways/records/recordStore'
import { simulateBadConnection, type Fate } from '@testing/badConnection'
import { widget } from '@testing/form'
import {
  carryOut,
  createChance,
  fieldAt,
  isReadyForAction,
  type Chance,
  type OpenForm,
} from '@testing/formUser'
import { prepareRecordDetail } from '@testing/recordDetail'
import { expect, test, vi } from 'vitest'
import { tableColumnsOf } from '@/quorixMobile/form-engine/core/definition'
import FmMobileForm from '@/quorixMobile/form-engine/mobile/FmMobileForm.vue'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'

const { SEED = 1, ROUNDS = 4 } = process.env
const seeds = Array.from({ length: Number(ROUNDS) }, (_, round) => Number(SEED) + round)

const product = (price: string, category: string) =>
  widget('radio', '商品', {
    ...remoteChoiceOptions('products'),
    relationFieldsCheck: true,
    relationFields: [
      { model: price, fieldName: 'price' },
      { model: category, fieldName: 'categoryId' },
    ],
  })
const total = (key: string, price: string, count: string) => ({
  key,
  pluginType: '4',
  expressionArray: [
    { type: 'const', key: price },
    { type: 'symbol', key: 'multiply' },
    { type: 'const', key: count },
  ],
})

const fields = [
  widget('input', '标题'),
  widget('textarea', '备注'),
  product('单价', '类别'),
  widget('input', '类别'),
  widget('number', '单价'),
  widget('number', '数量'),
  widget('number', '总价', { isShowText: true }),
  widget('user', '参与人', { selectType: 'checkbox' }),
  widget('fileupload', '附件'),
  widget('businessinput', '客户', {
    dialogId: 'dialog-customer',
    dynamicData: [copy('input_phone', '电话'), copy('select_status', '阶段')],
  }),
  widget('input', '电话'),
  widget('input', '阶段'),
  widget('innerbusiness', '明细', {
    options: [
      widget('input', '名称'),
      product('价格', '品类'),
      widget('input', '品类'),
      widget('number', '价格'),
      widget('number', '件数'),
      widget('number', '金额', { isShowText: true }),
    ],
    summaryDataList: [{ tableColumnModel: '金额', formColumnModel: '合计' }],
  }),
  widget('number', '合计', { isShowText: true }),
  widget('table', '成绩', {
    options: [widget('input', '名称'), widget('number', '语文'), widget('number', '数学')],
  }),
]
const form = {
  list: fields,
  config: { pluginList: [total('总价', '单价', '数量'), total('金额', '价格', '件数')] },
} as unknown as SampleForm

const person = (userName: string) => ({ identityId: `identity-${userName}`, userName })
const file = (fileName: string) => ({ fileId: `file-${fileName}`, fileName })
const LINES = ['桌', '椅', '柜']
const PUPILS = ['王芳', '李强', '赵敏']

const storedValues = () => ({
  标题: '采购',
  备注: '',
  商品: 'printer',
  类别: 'office',
  单价: 1899,
  数量: 2,
  总价: 3798,
  参与人: [person('王芳')],
  附件: [file('合同')],
  客户: customerLinkValue(1),
  电话: '13900000000',
  阶段: 'following',
  明细: LINES.map((名称, index) => {
    const line = { businessId: `line-0${index}`, delFlag: '0', index, 名称 }
    return { ...line, 商品: 'printer', 品类: 'office', 价格: 10, 件数: 1, 金额: 10 }
  }),
  合计: 30,
  // These rows were imported without ids.
  成绩: PUPILS.map((名称) => ({ 名称, 语文: '', 数学: '' })),
})

/**
 * What a user does in a field. In a table, `row` is the name of the row, and `column` the cell. `add` and `remove` change a list
 * of people or files, or the rows of a table.
 */
interface Deed {
  field: string
  row?: string
  column?: string
  operation?: 'add' | 'copyDown' | 'remove'
  value?: unknown
}

/**
 * Returns what a user does during an edit. `edit` is a number that is different for each edit, and so are the new values. Both
 * users change the first row of each table. Each user also changes or removes a second row, but not that of the colleague: a row
 * that one user removes while the other changes it stays, but it would be gone if they edited the record one after the other.
 */
function randomDeeds(user: number, edit: number, chance: Chance): Deed[] {
  const [lines, pupils] = [LINES, PUPILS].map((rows) => [rows[0]!, rows[1 + user]!]) as [string[], string[]]
  const amount = () => 2 + chance.below(1000)
  const productId = ['projector', 'desk', 'chair', 'training'][edit]
  const line = (名称: string) => ({ 名称, 价格: amount(), 件数: amount() })
  const inRows = (field: string, rows: string[], columns: string[]) =>
    rows.flatMap((row) => columns.map((column) => ({ field, row, column, value: amount() })))
  const deeds: Deed[] = [
    ...['标题', '备注', '类别', '电话'].map((field) => ({ field, value: field + edit })),
    ...['单价', '数量'].map((field) => ({ field, value: amount() })),
    { field: '商品', value: productId },
    { field: '客户', value: customerLinkValue(4 + edit) },
    { field: '参与人', operation: 'add', value: person(`同事${edit}`) },
    { field: '参与人', operation: 'remove', value: person('王芳') },
    { field: '附件', operation: 'add', value: file(`照片${edit}`) },
    { field: '附件', operation: 'remove', value: file('合同') },
    ...inRows('明细', lines, ['价格', '件数']),
    { field: '明细', row: chance.oneOf(lines), column: '商品', value: productId },
    { field: '明细', operation: 'add', value: line(`灯${edit}`) },
    // Two users may add equal rows. Both must be saved.
    { field: '明细', operation: 'add', value: { 名称: '纸', 价格: 5, 件数: 12 } },
    { field: '明细', operation: 'copyDown', row: lines[1], value: line(`架${edit}`) },
    { field: '明细', operation: 'remove', row: lines[1] },
    ...inRows('成绩', pupils, ['语文', '数学']),
    { field: '成绩', operation: 'add', value: { 名称: `新生${edit}`, 语文: amount() } },
    // Nobody removes a pupil. These rows were stored without ids, and each open form has invented other ones. So after the colleague
    // has removed a row, it is unclear which rows belong together.
  ]
  return Array.from({ length: 1 + chance.below(8) }, () => chance.oneOf(deeds))
}

/** Returns the path of the field or table cell. Returns undefined if the row does not exist. */
function pathOf(page: OpenForm, { field, row, column }: Deed) {
  if (!column) return field
  const found = fieldAt(page, field)?.table?.rows.find(({ data }) => data.名称 === row)
  return found && `${field}.${found.index}.${column}`
}

const idOf = (entry: FieldValues) => entry.identityId ?? entry.fileId

/** Changes the form as a user would. Returns false if the row does not exist. */
function perform(page: OpenForm, deed: Deed) {
  const { field, row, operation, value } = deed
  const enter = (path: string, entered: unknown) =>
    carryOut(page, { path, value: JSON.parse(JSON.stringify(entered)), isNews: true })
  const path = pathOf(page, deed)
  if (!operation) {
    if (path) enter(path, value)
    return !!path
  }

  const { table, value: list } = fieldAt(page, field)!
  if (!table) {
    const others = (list as FieldValues[]).filter((entry) => idOf(entry) !== idOf(value as FieldValues))
    enter(field, operation === 'add' ? [...others, value] : others)
    return true
  }
  const at = table.rows.findIndex(({ data }) => data.名称 === row)
  const found = table.rows[at]
  if (operation === 'remove') {
    if (found) table.deleteTableItem(found.index)
    return !!found
  }
  if (found) table.operate(found, 'copyDown')
  else table.addRow()
  const { index } = table.rows.at(found ? at + 1 : -1)!
  for (const [column, cell] of Object.entries(value!)) enter(`${field}.${index}.${column}`, cell)
  return true
}

/** Prepares the record. `fateOf` decides how slow the connection is. */
function prepare(fateOf: (request: string) => Fate) {
  vi.useFakeTimers({
    toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'],
    now: new Date('2026-11-02T09:00:00'),
  })
  const detail = prepareRecordDetail()
  Object.assign(detail.menu, { form, children: [] })
  const stored = { values: storedValues() as FieldValues, texts: textsOf(form, storedValues()) }
  // Each user opens the same values under another id. Otherwise the two pages would tell each other about their saves, because
  // they are in the same web view. Two phones cannot do that.
  for (const id of ['customer-1', 'customer-2']) Object.assign(recordOf(detail.backend.db, id), stored)
  const line = simulateBadConnection(fateOf)

  async function open(businessId: string) {
    const { wrapper } = await detail.show({ businessId })
    const buttonOf = (text: string) => wrapper.findAll('button').find((button) => button.text() === text)
    const formOf = () => ({ api: wrapper.findComponent(FmMobileForm).vm.$.exposed }) as unknown as OpenForm
    await line.passUntil(() => buttonOf('编辑'), 60_000)
    await vi.dynamicImportSettled()
    return {
      businessId,
      close: () => wrapper.unmount(),
      isEditing: () => wrapper.find('.detail-edit-bar').exists(),
      isSaving: () => wrapper.find('.van-button--loading').exists(),
      press: (text: string) => buttonOf(text)?.element.click(),
      /** Waits until the user could do this, and does it. */
      async perform(deed: Deed) {
        function isReady() {
          const page = formOf()
          const path = page.api?.formShow && pathOf(page, deed)
          if (!path || deed.operation) return page.api?.formShow
          return isReadyForAction(page, { path, value: deed.value, isNews: true })
        }
        const isPossible = await line.passUntil(isReady, 60_000)
        expect(isPossible, `The user can do this: ${JSON.stringify(deed)}`).toBe(true)
        return perform(formOf(), deed)
      },
    }
  }

  const sorted = (list: unknown[]) => list.map((entry) => JSON.stringify(entry)).sort()
  /** Returns the stored values and texts. The ids and the order of rows, people and files do not matter. */
  const content = () =>
    fields.map((field) => {
      const [value, text] = [stored.values[field.model], stored.texts[field.model]]
      const columns = tableColumnsOf(field).map(({ model }) => model)
      if (!Array.isArray(value)) return [field.model, value, text]
      if (!columns.length) return [field.model, sorted(value), sorted(String(text).split(','))]
      return [
        field.model,
        sorted(value.map((row: FieldValues) => columns.map((column) => row[column] ?? ''))),
      ]
    })

  /** Closes the pages, and returns the stored record. The next test shares pending requests, so none may be left. */
  async function finish(...users: { close: () => void }[]) {
    for (const user of users) user.close()
    line.deliver()
    await line.settle()
    return content()
  }
  return { line, open, finish }
}

const SAVE = '保存'
const EDITS = 2

/** Both users edit the record at the same time. Returns the stored record, and the edits in the order of their saves. */
async function editTogether(seed: number, log: string[]) {
  const chance = createChance(seed)
  const { line, open, finish } = prepare((request) => ({
    delay: chance.below(chance.oneOf([1, 300, 3000])),
    kind: request.includes('/save') && chance.once(0.2) ? 'lost' : undefined,
  }))
  const users = []
  for (const [at, id] of ['customer-1', 'customer-2'].entries()) {
    const edits = Array.from({ length: EDITS }, (_, edit) => randomDeeds(at, at * EDITS + edit, chance))
    const steps = edits.flatMap((deeds) => ['编辑', ...deeds, SAVE])
    users.push({ ...(await open(id)), steps, done: [] as Deed[] })
  }

  const saved: Deed[][] = []
  /**
   * The user whose save has not succeeded yet. Meanwhile, the other user does not save. Otherwise the two saves could replace
   * each other's changes, because each contains the values that were loaded before it.
   */
  let saving: (typeof users)[0] | undefined
  while (saving || users.some(({ steps }) => steps.length)) {
    await line.pass(chance.oneOf([0, 100, 700, 3000]))
    // If both have changed 备注, the user is asked before the save replaces the text of the colleague.
    document.querySelector<HTMLElement>('.van-dialog__confirm')?.click()
    if (!saving?.isEditing()) saving = undefined
    // The response was lost, so the user tries again.
    else if (!saving.isSaving()) saving.press(SAVE)

    const able = users.filter(({ steps }) => steps.length && !(saving && steps[0] === SAVE))
    const user = chance.oneOf(able.filter((one) => one !== saving))
    const step = user?.steps.shift()
    if (!user || !step) continue
    log.push(`${user.businessId}: ${JSON.stringify(step)}`)
    if (typeof step === 'object') {
      if (await user.perform(step)) user.done.push(step)
      continue
    }
    user.press(step)
    if (step === SAVE) {
      saving = user
      saved.push(user.done.splice(0))
    } else expect(await line.passUntil(user.isEditing, 60_000), log.join('\n')).toBe(true)
  }
  return { stored: await finish(...users), saved }
}

/** A single user does the same edits, with immediate responses. */
async function editInTurn(edits: Deed[][]) {
  const { line, open, finish } = prepare(() => ({ delay: 0 }))
  const user = await open('customer-1')
  for (const deeds of edits) {
    user.press('编辑')
    await line.settle()
    for (const deed of deeds) {
      await user.perform(deed)
      await line.pass(0)
    }
    user.press(SAVE)
    await line.settle()
    expect(user.isEditing()).toBe(false)
  }
  return finish(user)
}

test.each(seeds)(
  'if two people edit the same record, the changes of both are saved (random seed %i)',
  async (seed) => {
    const log = [`SEED=${seed}`]
    const { stored, saved } = await editTogether(seed, log)
    expect(stored, log.join('\n')).toEqual(await editInTurn(saved))
  },
)
