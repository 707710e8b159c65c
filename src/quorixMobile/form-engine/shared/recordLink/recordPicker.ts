import { effectScope, watch } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { whileLoading } from '@/common/ui/loading/loading'
import { notifyFailure } from '@/common/ui/notify/notifyFailure'
import { toast } from '@/common/ui/toast'
import { getDialogDetailsById } from '@/quorixMobile/foundation/api/menuMetaApi'
import type { FormWidget } from '../../core/types'
import type { Field } from '../../runtime/types'
import { linkedIds } from './linkValue'
import { linkQueryOrToast, sourcesAround, sourcesOutsideRows, type SourceOf } from './listQuery'
import type { PickerSettings } from './pickerSettings'
import type { BusinessInputValue, RecordLinkOptions } from './types'
import type { Picked } from './usePickerChoice'
import type { RecordLink } from './useRecordLink'

const NO_DIALOG = '请联系管理员！此业务数据未配置数据源类型！'

/**
 * Links the selected record in the field. If another row of the table already links to this record and
 * duplicates are not allowed, shows a message and returns false.
 */
export function linkRecordOrShowError(
  { field, dialogChange }: RecordLink,
  picked?: Partial<Picked>,
): boolean {
  const { validateRepeatMessage } = field.widget.options as RecordLinkOptions
  const isTaken = dialogChange(picked?.record, picked?.value ?? null)
  if (!isTaken) toast(validateRepeatMessage || '该数据已被选择')
  return isTaken
}

/** Displays the record picker. The phone and the desktop each have their own implementation. */
export interface PickerWindow {
  /** Loads the code of the picker. */
  load: () => Promise<unknown>
  /**
   * Opens the picker, and returns a function that closes it. When the user confirms the selection, `onOk`
   * gets the selected records and closes the picker. If a record cannot be used, the picker stays open.
   * `onClosed` is called after the picker was closed in any way.
   */
  show: (settings: PickerSettings, onOk: (picked: Picked[]) => void, onClosed: () => void) => () => void
}

interface Opening extends Pick<PickerSettings, 'checkType' | 'currentBusinessInput' | 'disableList'> {
  options: RecordLinkOptions
  sourceOf: SourceOf
  /** Receives the selected records. Returns false if the picker must stay open. */
  take: (picked: Picked[]) => boolean
}

/**
 * Creates the functions that open the record picker: `pickRecord` and `pickRecords`. Both return a promise
 * that resolves when the picker has been closed.
 */
export function createRecordPicker({ load, show }: PickerWindow) {
  /** The fields whose picker is loading or open. Prevents a double tap from opening two pickers. */
  const picking = new WeakSet<Field>()

  /**
   * Displays the picker. The picker is closed if the field is removed from the form. It stays open if the
   * user only scrolls the field's table row out of view.
   */
  function showPicker(field: Field, settings: PickerSettings, take: Opening['take']) {
    const whileOpen = effectScope(true)
    return new Promise<void>((resolve) => {
      // Ignores taps during the closing animation of the picker.
      const onOk = (picked: Picked[]) => whileOpen.active && take(picked) && close()
      const close = show(settings, onOk, () => {
        whileOpen.stop()
        resolve()
      })
      whileOpen.run(() => watch(() => field.isAlive, close))
    })
  }

  async function askAndShow(field: Field, { options, sourceOf, take, ...settings }: Opening) {
    const { dialogId, filterData, isSelect } = options
    if (!dialogId) return notifyFailure(NO_DIALOG)
    // Loads the code of the picker and its configuration in parallel. If the code fails to load, the error is
    // ignored here, because the picker displays it itself.
    load().catch(() => undefined)
    const { data: dataSourceInfo } = await whileLoading(() => getDialogDetailsById(dialogId))
    if (!field.isAlive) return
    const firstMenu = dataSourceInfo?.menuDialogList?.[0]
    if (!firstMenu) return notifyFailure(NO_DIALOG)

    const beforeGetList = (menuId: string) => linkQueryOrToast(filterData, menuId, sourceOf)
    const defQuery = beforeGetList(firstMenu.menuId)
    if (defQuery)
      await showPicker(
        field,
        { ...settings, dataSourceInfo, defQuery, beforeGetList, isSelect: Boolean(isSelect) },
        take,
      )
  }

  async function open(field: Field, opening: Opening) {
    if (picking.has(field)) return
    picking.add(field)
    await askAndShow(field, opening).catch(logUnlessShown)
    picking.delete(field)
  }

  return {
    /** Lets the user select one record for a link field. The field may also be in a table row. */
    pickRecord(this: void, link: RecordLink): Promise<void> {
      const { field } = link
      const options = field.widget.options as RecordLinkOptions
      return open(field, {
        options,
        sourceOf: sourcesAround(field),
        currentBusinessInput: field.value,
        take: ([picked]) => linkRecordOrShowError(link, picked),
      })
    },

    /**
     * Lets the user select several records, for which the caller adds new rows to a table. `column` is the
     * column that will contain the links to these records. `onPick` receives the links, in the order in which
     * the user has selected them.
     */
    pickRecords(
      this: void,
      table: Field,
      column: FormWidget,
      onPick: (values: BusinessInputValue[]) => void,
    ): Promise<void> {
      const options = column.options as RecordLinkOptions
      return open(table, {
        options,
        sourceOf: sourcesOutsideRows(table),
        checkType: 'checkbox',
        disableList: options.validatorRepeatCheck ? linkedIds(table.value as unknown[], column.model) : [],
        take(picked) {
          onPick(picked.map(({ value }) => value))
          return true
        },
      })
    },
  }
}

export type RecordPicker = ReturnType<typeof createRecordPicker>
