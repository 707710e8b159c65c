import { computed, ref, watch } from 'vue'
import { useStyleView } from '../../runtime/inject'
import { useBoundSourceSender } from '../../shared/sources/useBoundSourceSender'
import type { StyleWidgetProps } from '../styleWidgetProps'
import { choicesOf, contains, type SelectChoice, type SelectOptions } from './selectOptions'

/** Returns the entries of a dropdown, and the selected one (`chosen`). `sendChoice` filters the data of other widgets by it. */
export function useSelectedEntry(
  owner: Pick<StyleWidgetProps<SelectOptions>, 'widget' | 'data' | 'preview'>,
) {
  const page = useStyleView()
  const send = useBoundSourceSender(owner)
  const settings = () => owner.widget.options.modelData ?? {}
  const choices = computed(() => choicesOf(owner.widget.options, owner.data?.data))

  // The default entry is only displayed. It is not sent until the user chooses an entry, so the administrator must also
  // write it into the first request of the data source.
  const chosen = ref<string | number>()
  watch(
    () => settings().defaultValue,
    (value) => (chosen.value = value),
    { immediate: true },
  )

  function sendChoice() {
    const { model: parameter } = settings()
    if (!parameter) return
    // Otherwise, a hide rule could hide this dropdown if no row matches, and the user could not choose another entry.
    page.keepVisibleIfNothingMatches(owner.widget.model, owner.widget.options.bindDataSource?.dataSource)
    send({ [parameter]: chosen.value })
  }

  /**
   * The last entries that have loaded. An empty list does not count, because the script of an administrator may return one when
   * the server has rejected the request.
   */
  const lastChoices = computed<SelectChoice[]>((before = []) =>
    choices.value.length ? choices.value : before,
  )

  // Resets the selection if the selected entry disappears from the list. Otherwise the data would still be filtered by an
  // entry that the user cannot see. For example, the selected city disappears when the user chooses another region in another
  // filter.
  watch(lastChoices, (list, before) => {
    // A default value that was never in the list stays: the administrator may only use it for the first request.
    const hasDisappeared = contains(before, chosen.value) && !contains(list, chosen.value)
    if (!hasDisappeared) return
    const { defaultValue } = settings()
    chosen.value = contains(list, defaultValue) ? defaultValue : undefined
    sendChoice()
  })

  return { choices, chosen, sendChoice }
}
