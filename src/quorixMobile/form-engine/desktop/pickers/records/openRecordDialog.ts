import { $layer } from '@/quorixMobile/desktop-kit/layers'
import { pickerTitle } from '../../../shared/recordLink/pickerRules'
import { createRecordPicker } from '../../../shared/recordLink/recordPicker'

const load = () => import('./BusinessDialogSelect.vue')

/**
 * Both functions open the desktop's record picker in a window. `pickRecord` is for a link field, and
 * `pickRecords` adds several records to a table.
 */
export const { pickRecord, pickRecords } = createRecordPicker({
  load,
  show(settings, onOk, onClosed) {
    const { width, height } = settings.dataSourceInfo
    const id = $layer.getId()
    $layer.modal({
      id,
      title: pickerTitle(settings.dataSourceInfo),
      async: true,
      content: { content: load, data: { ...settings }, listeners: { ok: onOk } },
      area: [width || '90%', height || '90%'],
      showHeader: false,
      escClose: true,
      dragHandle: '.picker-frame__header',
      cancel: onClosed,
    })
    return () => $layer.close(id)
  },
})
