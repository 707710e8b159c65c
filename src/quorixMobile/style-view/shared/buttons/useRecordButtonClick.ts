import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { SentClick } from '../../host/rules/payloads'
import { useStyleView } from '../../runtime/inject'
import type { RecordButton } from './recordButtons'

/** Handles the buttons of the records that a widget shows. `owner` contains the props of the widget. */
export function useRecordButtonClick(owner: { widget: { model: string } }) {
  const view = useStyleView()

  /**
   * Sends a button press to the component that embeds the page. If the button's action reloads the record,
   * the new values are written into `record` itself, and `extra` is called with `record`.
   */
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
