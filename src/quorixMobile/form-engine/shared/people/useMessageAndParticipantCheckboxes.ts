import { computed } from 'vue'
import { EventBus } from '@/quorixMobile/designers-code/eventBus'
import { useField } from '../../runtime/inject'

const BOXES = [
  {
    kind: 'message',
    title: '发送消息',
    list: 'wqspSendMessageFields',
    needs: ['isSendMessage', 'sendMessageSelect'],
  },
  { kind: 'party', title: '参与人', list: 'wqspPartyUserFields', needs: ['isPartyUser', 'partyUserSelect'] },
] as const

/**
 * The check boxes below a people field. They decide whether the selected people get a message, and whether
 * these people take part in the record.
 * For each check box, the form stores a list of the fields in which it is ticked. Fields in tables have no
 * check boxes, because such a list cannot say which row is meant.
 */
export function useMessageAndParticipantCheckboxes() {
  const field = useField()

  return computed(() => {
    if (!field || field.scope.row) return []
    const { form, widget } = field
    const offered = BOXES.filter(({ needs }) => needs.every((option) => widget.options[option]))
    return offered.map(({ kind, title, list }) => ({
      title,
      isTicked: form[list].includes(widget.model),
      toggle() {
        form.isTouched = true
        EventBus.publish(`set-user-options-${form.containerKey}`, widget.model, kind)
      },
    }))
  })
}
