import { effectScope, watch } from 'vue'
import { alreadyShown } from '@/common/http/failure'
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

/** Links what was picked. False, once the user has been told, when another row links the same record. */
export function linkPicked({ field, dialogChange }: RecordLink, picked?: Partial<Picked>): boolean {
  const { validateRepeatMessage } = field.widget.options as RecordLinkOptions
  const isTaken = dialogChange(picked?.record, picked?.value ?? null)
  if (!isTaken) toast(validateRepeatMessage || '该数据已被选择')
  return isTaken
}

/** The panel or window in which a platform shows its picker. */
export interface PickerWindow {
  /** Fetches the picker's code. */
  load: () => Promise<unknown>
  /**
   * `onOk` gets what is chosen, and closes the picker when it can be used. `onClosed` is called once, whoever has
   * closed it. Gives the function that closes.
   */
  show: (settings: PickerSettings, onOk: (picked: Picked[]) => void, onClosed: () => void) => () => void
}

interface Opening extends Pick<PickerSettings, 'checkType' | 'currentBusinessInput' | 'disableList'> {
  options: RecordLinkOptions
  sourceOf: SourceOf
  /** False keeps the picker open. */
  take: (picked: Picked[]) => boolean
}

/** How the fields of one platform let the user choose records. Both functions end when the picker has closed. */
export function createRecordPicker({ load, show }: PickerWindow) {
  /** The fields whose picker is open or on its way: a second tap opens no second one. */
  const picking = new WeakSet<Field>()

  /** A window of its own outlives a row that is no longer drawn, but not its field. */
  function showPicker(field: Field, settings: PickerSettings, take: Opening['take']) {
    const whileOpen = effectScope(true)
    return new Promise<void>((resolve) => {
      // It still takes taps while it slides out.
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
    // The code travels beside the configuration. If it does not arrive, the picker says so.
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
    await askAndShow(field, opening).catch(alreadyShown)
    picking.delete(field)
  }

  return {
    /** Lets the user choose the record of a link field or cell. */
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

    /** A table's batch pick for one of its link columns. `onPick` gets the values in the order of ticking. */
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
