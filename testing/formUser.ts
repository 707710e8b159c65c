// A simulated user who fills in forms with random actions. The same seed always leads to the same actions.
import { dialogs } from '@simulator/data/dialogs'
import { menuSeeds } from '@simulator/data/menus/menus'
import type { Backend } from '@simulator/gateways/backend'
import { liveRecordsOf } from '@simulator/gateways/records/recordStore'
import { moment } from '@/common/time/moment'
import type { FormValues } from '@/quorixMobile/form-engine/core/types'
import { emptyValueOf } from '@/quorixMobile/form-engine/core/values'
import type { LiveField } from '@/quorixMobile/form-engine/runtime/liveTypes'
import type { openForm } from './form'

export type OpenForm = Awaited<ReturnType<typeof openForm>>

const ROW_DEEDS = ['add', 'copyDown', 'remove', 'edit', 'cancel'] as const

/**
 * An action of the simulated user: entering a value into a field or a table cell, changing the rows of a
 * table, or resetting or refreshing the whole form.
 */
export type UserAction =
  | { path: string; value: unknown; isNews: boolean }
  | { table: string; operation: (typeof ROW_DEEDS)[number]; row: number; of: number }
  | { whole: 'reset' | 'refresh' }

/** Returns the field or table cell with this path, if it exists. */
export const fieldAt = ({ api }: OpenForm, path: string): LiveField | undefined =>
  api.validator.fields(path)[0]

/** Creates a source of random decisions. The same seed always leads to the same decisions. */
export function createChance(seed: number) {
  let state = Math.imul(seed * 2, 0x9e3779b9)
  function next() {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
  const below = (end: number) => Math.floor(next() * end)
  return {
    below,
    once: (share: number) => next() < share,
    oneOf: <Entry>(entries: readonly Entry[]) => entries[below(entries.length)] as Entry,
  }
}

export type Chance = ReturnType<typeof createChance>

const saysNothing = (value: unknown) =>
  value === '' || value === null || (typeof value === 'object' && !Object.keys(value).length)

/**
 * Returns true for a value that is different in every run: the id of a new row, or the time at which a row or
 * the form was created.
 */
const isMadeUp = (key: string, value: unknown) =>
  String(value).startsWith(moment().format('YYYY-MM-DD HH:')) ||
  (key === 'id' && /^[\da-f]{32}$/.test(String(value)))

/**
 * Removes everything from a value that does not matter when two runs are compared: empty parts, and ids and
 * times that are different in every run.
 */
export function comparableValue(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(comparableValue)
  if (typeof value !== 'object' || !value) return value
  const entries = Object.entries(value).map(([key, part]) => [key, comparableValue(part)] as const)
  return Object.fromEntries(
    entries.filter(([key, part]) => part !== undefined && !saysNothing(part) && !isMadeUp(key, part)),
  )
}

/**
 * Converts a value to a text, so that the values of two runs can be compared. Leaves out empty parts, and ids
 * and times that are different in every run. Returns an empty text if nothing is left.
 */
export function comparableText(value: unknown): string {
  const meaning = comparableValue(value)
  return meaning === undefined || saysNothing(meaning) ? '' : JSON.stringify(meaning)
}

const people = Object.entries({ wangfang: '王芳', liqiang: '李强', zhangmin: '张敏', chenjie: '陈杰' }).map(
  ([key, userName]) => ({ identityId: `identity-${key}`, userId: `user-${key}`, userName }),
)
const organs = Object.entries({ sales: '销售部', office: '综合办公室', 'sales-east': '华东大区' }).map(
  ([key, organName]) => ({ organId: `organ-${key}`, organName }),
)

/**
 * Returns some records that the user can select in a link field, in the format of the record picker. If the
 * picker offers records of several menus, each record also contains the name of its menu.
 */
function linksIn(dialogId: unknown, { db }: Backend) {
  const menus = (dialogs[String(dialogId)]?.menus ?? []).map(({ menuId }) => menuSeeds.get(menuId)!.menu)
  return menus.flatMap(({ titleKey, meta: { menuId, menuName, instantRoute } }) =>
    liveRecordsOf(db, menuId)
      .slice(0, 4)
      .map(({ id, values }) => {
        const link = { businessId: id, businessName: values[titleKey], instantRoute, menuId }
        return menus.length > 1 ? { ...link, parentBusinessName: menuName } : link
      }),
  )
}

/**
 * Returns the values that the simulated user can enter into a field. For some types of fields, the values are
 * defined here. For all other types, they are taken from `sample`.
 */
function offersOf({ widget, choices, scope: { row } }: LiveField, sample: FormValues, backend: Backend) {
  const { type, model, options } = widget
  const isOneOnly = options.selectType === 'radio'
  if (['input', 'textarea'].includes(type)) return ['C001', 'C002', '12', '7']
  if (['number', 'money'].includes(type)) return [3, 20]
  if (type === 'checkbox' || options.multiple) return choices.map(({ value }) => [value])
  if (['radio', 'select'].includes(type)) return choices.map(({ value }) => value)
  if (type === 'user') return isOneOnly ? people.map((one) => [one]) : [people.slice(0, 2), people.slice(1)]
  if (type === 'organ') return organs.map((one) => [one])
  if (type === 'businessinput') return linksIn(options.dialogId, backend)
  const records = row ? ((sample[row.table.widget.model] ?? []) as FormValues[]) : [sample]
  return records.map((record) => record[model]).filter(comparableText)
}

/** The types of fields that usually send requests after the user has chosen a value. */
const ASKING = ['user', 'organ', 'businessinput', 'radio', 'select']

/**
 * Returns whether the simulated user may clear the field. Returns false if the field fills other fields. For
 * example, choosing a person also fills in the phone number, which stays when the person is cleared. This
 * number depends on the speed of the responses, so two runs could not be compared.
 */
const mayEmpty = ({ options }: LiveField) => !options.isQueryBase

/**
 * Returns a random next action for this form. `earlier` contains the previous value of the field that was
 * changed last. Sometimes, the simulated user enters this previous value again.
 */
export function randomUserAction(
  form: OpenForm,
  chance: Chance,
  sample: FormValues = {},
  earlier?: { path: string; value: unknown },
): UserAction {
  const enter = (field: LiveField, value: unknown): UserAction => ({
    path: field.path,
    value,
    isNews: comparableText(value) !== comparableText(field.value),
  })
  if (chance.once(0.08)) return { whole: chance.oneOf(['reset', 'refresh'] as const) }
  const undone = earlier && chance.once(0.15) && fieldAt(form, earlier.path)
  if (undone && (comparableText(earlier.value) || mayEmpty(undone))) return enter(undone, earlier.value)

  const fields = form.api.validator
    .fields()
    .filter(
      ({ canEdit, options }) =>
        canEdit && !options.isHide && !options.isShowText && options.dataBind !== false,
    )
  const tables = fields.flatMap(({ path, table }) => (table ? [{ path, of: table.rows.length }] : []))
  if (tables.length && chance.once(0.25)) {
    const { path, of } = chance.oneOf(tables)
    const operation = of ? chance.oneOf(ROW_DEEDS) : 'add'
    return { table: path, operation, row: chance.below(of), of }
  }

  const plain = fields.filter(({ table }) => !table)
  const asking = plain.filter(({ widget }) => ASKING.includes(widget.type))
  const pool = asking.length && chance.once(0.8) ? asking : plain
  // A column of a table counts as a single field, no matter how many rows the table has. Otherwise, most
  // actions would take place in tables.
  const widget = chance.oneOf([...new Set(pool.map((field) => field.widget))])
  const field = chance.oneOf(pool.filter((one) => one.widget === widget))
  const offers = offersOf(field, sample, form.backend)
  const isEmptied = !offers.length || (chance.once(0.15) && mayEmpty(field))
  return enter(field, isEmptied ? emptyValueOf(widget.type) : chance.oneOf(offers))
}

/**
 * Returns whether the user can do this action now. To change a table, it must have the expected number of
 * rows. To change a field, the field's options must have loaded.
 */
export function isReadyForAction(form: OpenForm, action: UserAction): boolean {
  if ('whole' in action) return true
  if ('table' in action) return fieldAt(form, action.table)?.table?.rows.length === action.of
  const field = fieldAt(form, action.path)
  if (!field?.options.remote) return !!field
  const wanted = [action.value].flat().filter(Boolean)
  return wanted.every((value) => field.choices.some((choice) => choice.value === value))
}

/**
 * Returns false if the action would enter a value that the field already has. A real user would not do this.
 */
export const hasNotBecomeRedundant = (form: OpenForm, action: UserAction): boolean =>
  !('path' in action) ||
  !action.isNews ||
  comparableText(fieldAt(form, action.path)?.value) !== comparableText(action.value)

/**
 * Contains a function for each table row that the user has started to edit. The function restores the old
 * values of the row, like the button "取消" (cancel).
 */
const waysBack = new WeakMap<object, () => void>()

/** Runs an action on the form, with the same events as if a user had done it. */
export function carryOut(form: OpenForm, action: UserAction): void {
  if ('whole' in action) return form.api[action.whole]()
  if ('path' in action) {
    const field = fieldAt(form, action.path)
    const isChange = comparableText(field?.value) !== comparableText(action.value)
    field?.inputFocus()
    field?.set(structuredClone(action.value))
    // If the user leaves an input without having changed it, the input sends no `change` event.
    if (isChange) field?.inputBlurChange()
    field?.inputBlur()
    return
  }
  const table = fieldAt(form, action.table)?.table
  const row = table?.rows[action.row]
  if (action.operation === 'add') table?.addTableItem()
  else if (row && action.operation === 'remove') table?.deleteTableItem(row.index)
  else if (row && action.operation === 'edit') waysBack.set(row, row.remember())
  else if (row && action.operation === 'cancel') waysBack.get(row)?.()
  else if (row) table?.operate(row, 'copyDown')
}
