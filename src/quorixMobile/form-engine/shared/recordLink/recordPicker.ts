import { effectScope, watch } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { whileLoading } from '@/common/ui/loading/loading'
import { notifyFailure } from '@/common/ui/notify/notifyFailure'
import { toast } from '@/common/ui/toast'
import { getDialogDetailsById } from '@/quorixMobile/foundation/api/menuMetaApi'
import type { FormWidget } from '../../core/types'
import type { Field } from '../../runtime/types'
import { linkedIds } from './linkValue'
import { buildLinkQuery, sourcesAround, sourcesOutsideRows, type SourceOf } from './listQuery'
import type { PickerSettings } from './pickerSettings'
import type { BusinessInputValue, RecordLinkOptions } from './types'
import type { Picked } from './usePickerChoice'
import type { RecordLink } from './useRecordLink'

const NO_DIALOG = '请联系管理员！此业务数据未配置数据源类型！'

/**
 * Stores a link to the picked record in the field. If another row already links to this record, shows a
 * message and returns false.
 */
export function linkPicked({ field, dialogChange }: RecordLink, picked?: Partial<Picked>): boolean {
  const { validateRepeatMessage } = field.widget.options as RecordLinkOptions
  const isTaken = dialogChange(picked?.record, picked?.value ?? null)
  if (!isTaken) toast(validateRepeatMessage || '该数据已被选择')
  return isTaken
}

/** The panel (on the phone) or the window (on the desktop) that displays the record picker. */
export interface PickerWindow {
  /** Loads the code of the picker. */
  load: () => Promise<unknown>
  /**
   * Opens the picker. `onOk` receives the picked records, and closes the picker if they can be used.
   * `onClosed` is called once, no matter who has closed the picker. Returns a function that closes the
   * picker.
   */
  show: (settings: PickerSettings, onOk: (picked: Picked[]) => void, onClosed: () => void) => () => void
}

interface Opening extends Pick<PickerSettings, 'checkType' | 'currentBusinessInput' | 'disableList'> {
  options: RecordLinkOptions
  sourceOf: SourceOf
  /** Receives the picked records. If it returns false, the picker stays open. */
  take: (picked: Picked[]) => boolean
}

/**
 * Creates the functions that open the record picker on one platform. Both return a promise that resolves when
 * the picker has been closed.
 */
export function createRecordPicker({ load, show }: PickerWindow) {
  /** The fields whose picker is open or loading. A second tap on such a field opens no second picker. */
  const picking = new WeakSet<Field>()

  /**
   * Displays the picker until it is closed or the field is removed. It stays open if only the field's row is
   * no longer rendered.
   */
  function showPicker(field: Field, settings: PickerSettings, take: Opening['take']) {
    const whileOpen = effectScope(true)
    return new Promise<void>((resolve) => {
      // Ignores taps while the picker slides out, because it has already been closed.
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
    // Loads the picker's code at the same time as its configuration. A failure is ignored here, because the
    // picker itself displays it.
    load().catch(() => undefined)
    const { data: dataSourceInfo } = await whileLoading(() => getDialogDetailsById(dialogId))
    if (!field.isAlive) return
    const firstMenu = dataSourceInfo?.menuDialogList?.[0]
    if (!firstMenu) return notifyFailure(NO_DIALOG)

    function beforeGetList(menuId: string) {
      const built = buildLinkQuery(filterData, menuId, sourceOf)
      if ('query' in built) return built.query
      toast(built.refusal)
      return false
    }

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
    /** Opens the picker for a link field or a link in a table row. The user picks one record. */
    pickRecord(this: void, link: RecordLink): Promise<void> {
      const { field } = link
      const options = field.widget.options as RecordLinkOptions
      return open(field, {
        options,
        sourceOf: sourcesAround(field),
        currentBusinessInput: field.value,
        take: ([picked]) => linkPicked(link, picked),
      })
    },

    /**
     * Opens the picker for a link column of a table, so that the user can add several rows at once. `onPick`
     * receives the links in the order in which they were selected.
     */
    pickRecords(
      this: void,
      table: Field,
      column: FormWidget,
      onPick: (values: BusinessInputValue[]) => void,
    ): Promise<void> {
      const options = column.options as RecordLinkOptions
      const disableList = options.validatorRepeatCheck
        ? linkedIds(table.value as unknown[], column.model)
        : []

      function take(picked: Picked[]) {
        onPick(picked.map(({ value }) => value))
        return true
      }

      return open(table, {
        options,
        sourceOf: sourcesOutsideRows(table),
        checkType: 'checkbox',
        disableList,
        take,
      })
    },
  }
}

export type RecordPicker = ReturnType<typeof createRecordPicker>
