import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { SentClick } from '../../host/rules/payloads'
import { useStyleView } from '../../runtime/inject'
import type { RecordButton } from './recordButtons'

/** Presses the buttons of the records that a widget shows, given the widget's properties. */
export function useRecordButtons(owner: { widget: { model: string } }) {
  const view = useStyleView()

  /** The host writes a re-read into `record` itself, and then calls `extra` with it. */
  function businessButtonClick(
    instantRoute: string | undefined,
    button: RecordButton,
    record: Partial<BusinessRecord>,
    styleId?: string,
    command?: string,
    extra?: unknown,
  ) {
    const press: SentClick = {
      instantRoute,
      buttonInfo: button,
      data: record,
      command,
      model: owner.widget.model,
    }
    if (button.type === 'relation')
      view.callBack(
        'addRelationBusiness',
        { ...press, relationMenuId: button.id, businessId: record.id },
        extra,
      )
    else view.callBack('buttonClick', { ...press, styleId }, extra)
  }

  return { businessButtonClick }
}
